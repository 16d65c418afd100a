using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.WordGames.Tapper;

/// <summary>Little stars that circle around a head, as long as their node is switched on.</summary>
internal sealed class DizzyStars : Component
{
    private const int Count = 4;
    private const float Size = 58;
    private const float RoundsPerSecond = 0.8f;
    private const float HalfWidth = 128;
    private const float HalfHeight = 30;

    private float _turned;

    protected override void OnCreate() =>
        Node.Children.Add(Enumerable.Range(0, Count).Select(static _ => new UiNode("Star", new StarDrawing { IsOn = true, TakesPointer = false }) { Size = new(Size) }));

    protected override void OnUpdate()
    {
        _turned += Time.DeltaTime * RoundsPerSecond;
        for (var i = 0; i < Count; i++)
        {
            var (sin, cos) = MathF.SinCos((_turned + (i / (float)Count)) * MathF.Tau);
            var star = (UiNode)Node.Children[i]; // Made above.
            star.At = new(cos * HalfWidth, sin * HalfHeight);

            // Those in front are larger.
            star.Scale = new(0.8f - (0.25f * sin));
        }
    }
}
