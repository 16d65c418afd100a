using System.Numerics;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>Falls from the turning page onto those below: under the page itself and a little beyond its edge.</summary>
public sealed class TurnShadow : BookPart
{
    private const float Beyond = 0.5f;
    private const float Darkest = 0.5f;

    public required SpriteRenderer Shade { get; init; }

    public override void Pose(string clip, float share)
    {
        // The page's edge goes from the right over the fold to the left.
        var reach = MathF.Cos(MathF.PI * share * share * (3 - (2 * share)));
        var width = MathF.Min(1, MathF.Abs(reach) + (Beyond * MathF.Sin(MathF.PI * share)));
        Node.Scale = new Vector2(reach < 0 ? -width : width, 1);
        Shade.Alpha = Darkest * MathF.Sin(MathF.PI * share);
    }
}
