using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>How things of the game's screens move. Lengths are seconds.</summary>
public static class Motion
{
    public const float DimSeconds = 0.2f;

    /// <summary>Who opens something with a double click means to see it: for that long, no tap beside it closes it.</summary>
    public const float SecondTapSeconds = 0.5f;

    private const float PressSeconds = 0.08f;
    private const float ReleaseSeconds = 0.16f;
    private const float PointSeconds = 0.12f;
    private const float PopInSeconds = 0.28f;
    private const float PopInVisibleSeconds = 0.12f;
    private const float PopOutSeconds = 0.16f;
    private const float ShakeSeconds = 0.3f;
    private const int Shakes = 3;

    /// <summary>Several that pop in together start that much after each other.</summary>
    public const float BetweenPopIns = 0.06f;

    /// <summary>Lets a face sink into its lip.</summary>
    public static Tween Sink(this Node face, float depth) => face.MoveLocalYTo(-depth, PressSeconds);

    /// <summary>Lets it come up again. A tap that was too short to be seen is held for its length.</summary>
    public static Tween Rise(this Node face, float pressedSeconds) =>
        face.MoveLocalYTo(0, ReleaseSeconds).Eased(Ease.BackOut, 1.1f).After(MathF.Max(0, PressSeconds - pressedSeconds));

    /// <summary>What the pointer is over comes a little nearer.</summary>
    public static Tween Point(this Node node, bool isPointed) => node.ScaleTo(isPointed ? 1.06f : 1, PointSeconds);

    /// <summary>Bubbles, cards and popups appear like this. Fades too when a canvas group stands on the node.</summary>
    public static Tween PopIn(this Node node, float delay = 0)
    {
        node.Scale = new(0.6f);
        if (node.Get<CanvasGroup>() is { } group)
        {
            group.Alpha = 0;
            group.FadeTo(1, PopInVisibleSeconds).After(delay);
        }

        return node.ScaleTo(1, PopInSeconds).Eased(Ease.BackOut, 1.4f).After(delay);
    }

    public static Tween PopOut(this Node node)
    {
        node.Get<CanvasGroup>()?.FadeTo(0, PopOutSeconds).Eased(Ease.QuadIn);
        return node.ScaleTo(0.8f, PopOutSeconds).Eased(Ease.QuadIn);
    }

    /// <summary>Says no without a word, and ends exactly where it began.</summary>
    public static Tween SayNo(this Node node, float distance = 10)
    {
        var start = node.LocalPosition with { X = 0 };
        return Tween.Value(node, "place.x", static () => 0, Swing, 1, ShakeSeconds).Eased(Ease.Linear);

        void Swing(float share) =>
            node.LocalPosition = start + new Vector3(distance * MathF.Sin(share * Shakes * 2 * MathF.PI), 0, 0);
    }
}
