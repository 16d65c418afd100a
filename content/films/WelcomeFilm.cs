using System.Numerics;
using Zerin.Engine;

namespace ContentPack.Films;

/// <summary>The first thing a child sees: our hero comes, says its name and shows a few first words.</summary>
public sealed class WelcomeFilm(Sources sources) : Film(sources)
{
    private static readonly (string Word, string Emoji, string Colour, Vector2 Place)[] Cards =
    [
        ("apple", "red-apple", "#D9F3C9", new(-6.2f, 1.2f)),
        ("cow", "cow", "#FFE2C6", new(0, 3.1f)),
        ("kite", "kite", "#FFD3DF", new(6.2f, 1.2f)),
    ];

    private readonly List<Node> _cards = [];
    private Skeleton _hero = null!; // Build comes before everything else.
    private Node _heroPlace = null!;

    public override string File => "content/videos/welcome.mp4";

    public override IEnumerable<Node> Build()
    {
        _hero = Figure("character");
        _hero.Order = 3;
        _heroPlace = new Node("Hero", _hero) { LocalPosition = new(-11.5f, -4, 0), Scale = new(1.7f), Children = { new Node("Shadow", Shadow(2)) } };
        yield return new Node("Camera", new Camera());
        yield return new Node("Meadow", Picture("films/welcome.svg")) { LocalPosition = new(-9.6f, 5.4f, 0) };
        yield return _heroPlace;
        foreach (var card in Cards)
        {
            var picture = new SpriteRenderer { Sprite = Card(card.Emoji, card.Colour), Order = 2 };
            var node = new Node(card.Word, picture) { LocalPosition = new(card.Place, 0), Scale = Vector2.Zero };
            _cards.Add(node);
            yield return node;
        }
    }

    protected override async Task Perform()
    {
        Hear("path_music", 0.13f);
        _hero.Set(0, "walk", loop: true);
        await _heroPlace.MoveLocalXTo(0, 2.1f).Eased(Ease.QuadOut).Ended;

        _hero.Set(0, "WavingHello", loop: false);
        _hero.Add(0, "13_Idle_Breathing", loop: true);
        await Wait(Say("Hello! I'm Kivo!", "kivo") + 0.3);
        await Wait(Say("Let's learn English together!", "kivo") + 0.4);

        foreach (var card in _cards)
        {
            Hear("sound_bubble_pop", 0.8f);
            card.ScaleTo(1, 0.28f).Eased(Ease.BackOut);
            await Wait(0.25);
            await Wait(Say(card.Name) + 0.3);
        }

        _hero.Set(0, "01_Happy_Dance", loop: true);
        Say("Let's go!");
        await Wait(1.9);
    }
}
