/*
 * Draws a glow with rays and moves it through three steps: Shine shows it small around the chest,
 * Rise lifts and enlarges it with bursts of sparkles, and End shrinks it to nothing. The light
 * node is kept after End, so Shine can start over. OnCreate must have attached it to the chest's
 * node first.
 */
using System.Numerics;
using App.Activities.Frame.Celebration;
using App.LearningPath.Path.Scenes;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.Path.UI;

/// <summary>Golden light around a chest that waits. When it opens, the light rises with what was in it.</summary>
public sealed class TreasureLight : Component
{
    private const float Diameter = 1300;
    private const float Glow = 900;
    private const float Small = 0.55f;
    private const float RiseSeconds = 0.5f;
    private const int SparkleMs = 700;

    private static readonly Vector3 Middle = new(0, 0.45f, 0);
    private static readonly Vector3 Above = new(0.8f, 4.2f, 0);
    private static readonly Vector2 Spread = new(7, 3.6f);

    private readonly Node _light = new("Light", new SpriteRenderer { Sprite = DrawGlow(), Order = PathOrder.TreasureLight })
    {
        Scale = new(0),
        Children = { Rays.Around(Diameter, PathOrder.TreasureLight) },
    };

    public void Shine()
    {
        // An earlier Rise leaves the light high above, so it is brought back before it grows.
        _light.LocalPosition = Middle;
        _light.ScaleTo(Small, RiseSeconds).Eased(Ease.BackOut);
    }

    public void Rise()
    {
        // MoveTo is given a world position, so the node's own position is added to the offset.
        _light.MoveTo(Node.Position + Above, RiseSeconds).Eased(Ease.CubicOut);
        _light.ScaleTo(1, RiseSeconds).Eased(Ease.CubicOut);
        Loop.Forget(Sparkle(Token));
    }

    public void End() => _light.ScaleTo(0, RiseSeconds).Eased(Ease.QuadIn);

    protected override void OnCreate() => _light.SetParent(Node, keepWorld: false);

    private async Task Sparkle(CancellationToken ct)
    {
        for (var i = 0; i < 4; i++)
        {
            // The light's place is read anew for each burst: the first comes as it sets off, the
            // next at 0.7 seconds, after the half-second rise.
            Sparkles.Burst(_light.Position, Spread).SetParent(Node);
            await Loop.Delay(SparkleMs, ct);
        }
    }

    /// <summary>
    /// The colour fades to full transparency at the radius of 450, so the glow shows no hard edge.
    /// </summary>
    private static Sprite DrawGlow() => Sprite.Draw(Glow, Glow, static pen =>
        pen.Fill(Outline.Circle(new(Glow / 2), Glow / 2), Ink.Round(new(Glow / 2), Glow / 2, Palette.Paper.WithAlpha(0.85f), Palette.Sun.WithAlpha(0.4f), Palette.Sun.WithAlpha(0))));
}
