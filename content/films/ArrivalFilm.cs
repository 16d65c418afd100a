using System.Numerics;
using Zerin.Engine;

namespace ContentPack.Films;

/// <summary>Our hero jumps out of the portal into a new world, looks around and sets off.</summary>
public sealed class ArrivalFilm(Sources sources, string world, string greeting) : Film(sources)
{
    private const float GroundY = -3.7f;

    private bool _swims;
    private Skeleton _hero = null!; // Build comes before everything else.
    private Skeleton _portal = null!;
    private Node _place = null!;
    private Node _jump = null!;
    private Node _shadow = null!;
    private Node _back = null!;
    private Node _ground = null!;

    public override string File => $"content/videos/interstitial-{world}.mp4";

    public override IEnumerable<Node> Build()
    {
        var scene = $"films/{world}.svg";
        _swims = world.StartsWith("great_barrier_reef", StringComparison.Ordinal);
        (_hero, _portal) = (Figure("character"), Figure("portal"));
        (_hero.Order, _portal.Order) = (4, 3);
        var corner = new Vector3(-9.6f, 5.4f, 0);
        _jump = new Node("Hero", _hero) { LocalPosition = new(0, 1.6f, 0), Scale = Vector2.Zero };
        _shadow = new Node("Shadow", Shadow(3)) { Scale = Vector2.Zero };
        _place = new Node("Place") { LocalPosition = new(-4.4f, GroundY, 0), Children = { _shadow, _jump } };
        _back = new Node("Back", Picture(scene, "back", 1)) { LocalPosition = corner };
        _ground = new Node("Ground", Picture(scene, "ground", 2)) { LocalPosition = corner };
        _ground.Children.Add(new Node("Portal", _portal) { LocalPosition = new(5, -8.9f, 0), Scale = new(1.4f) });
        return [new Node("Camera", new Camera()), new Node("Sky", Picture(scene, "sky")) { LocalPosition = corner }, _back, _ground, _place];
    }

    protected override async Task Perform()
    {
        Hear("path_music", 0.14f);
        _portal.Set(0, "open-vortex", loop: false);
        _portal.Add(0, "idle-vortex", loop: true);
        Hear("sound_portal_open", 0.8f);
        _hero.Set(0, _swims ? "swim_idle" : "13_Idle_Breathing", loop: true);
        await Wait(1.3);

        Hear("sound_portal_jump", 0.8f);
        _jump.ScaleTo(1.5f, 0.5f).Eased(Ease.BackOut);
        _shadow.ScaleTo(1.4f, 0.7f);
        _place.MoveLocalXTo(-2.4f, 0.7f);
        await _jump.MoveLocalYTo(2.6f, 0.3f).Eased(Ease.QuadOut).Ended;
        await _jump.MoveLocalYTo(_swims ? 1.2f : 0, 0.4f).Eased(Ease.QuadIn).Ended;
        Say(greeting);
        _hero.Set(0, _swims ? "swim_tap" : "01_Happy_Dance", loop: false);
        _hero.Add(0, _swims ? "swim_idle" : "13_Idle_Breathing", loop: true);
        await Wait(1.9);

        // The world goes by.
        _hero.Set(0, _swims ? "swim_cycle" : "walk", loop: true);
        _back.MoveLocalXTo(-11.4f, 2.6f).Eased(Ease.QuadInOut);
        _ground.MoveLocalXTo(-16.4f, 2.6f).Eased(Ease.QuadInOut);
        await _place.MoveLocalXTo(0.6f, 2.6f).Eased(Ease.QuadInOut).Ended;
        _hero.Set(0, _swims ? "swim_idle" : "WavingHello", loop: _swims);
        Say("Let's go!");
        await Wait(1.3);
    }
}
