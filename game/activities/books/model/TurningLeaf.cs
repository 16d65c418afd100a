using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>A page or a cover that turns from the right to the left.</summary>
public sealed class TurningLeaf : BookPart
{
    private const int Strips = 56;

    // Half as near as a real eye: the free edge must stay on the screen.
    private const float EyeDistance = 9000;

    private readonly BentStrip[] _strips = new BentStrip[Strips];
    private readonly BentPicture _paper = new(BookModelTemplate.PagePixels, Strips) { Order = BookModelTemplate.LeafOrder };
    private float _share;

    public required BookMesh Mesh { get; init; }

    /// <summary>The side that is seen while it lies on the right.</summary>
    public required int FirstSlot { get; init; }

    public required int LastSlot { get; init; }

    /// <summary>How far the edge at the fold stays behind the free one, as a share of the whole turn. A cover is stiff.</summary>
    public float Softness { get; init; }

    /// <summary>Where its free edge is now, in units right of the fold, and how high above the book.</summary>
    public (float Reach, float Height) Edge { get; private set; }

    public override void Pose(string clip, float share)
    {
        _share = share;
        FindShape();
    }

    protected override void OnCreate() => Node.Add(_paper);

    protected override void OnLateUpdate() => _paper.Show(Mesh[FirstSlot]?.Container, Mesh[LastSlot]?.Container, _strips);

    /// <summary>Walks along the paper from the fold to the free edge.</summary>
    private void FindShape()
    {
        var page = BookModelTemplate.PagePixels;
        var length = page.X / Strips;
        var (along, up, seen, growth) = (0f, 0f, 0f, 1f);
        for (var i = 0; i < Strips; i++)
        {
            var turned = Turn((i + 0.5f) / Strips);
            along += length * MathF.Cos(turned);
            up += length * MathF.Sin(turned);
            var nextGrowth = EyeDistance / (EyeDistance - up);
            var next = along * nextGrowth;
            var isFirstSide = next >= seen;
            var height = page.Y * (growth + nextGrowth) / 2;
            _strips[i] = new(
                !isFirstSide,
                isFirstSide ? i : Strips - 1 - i,
                new Rect(MathF.Min(seen, next), -height / 2, MathF.Abs(next - seen), height),
                LightAt(turned, isFirstSide));
            (seen, growth) = (next, nextGrowth);
        }

        Edge = (seen / Screen.PixelsPerUnit, up / Screen.PixelsPerUnit);
    }

    /// <summary>How far a point of the paper has turned, in radians.</summary>
    private float Turn(float share)
    {
        var late = Softness * (1 - share);
        var own = Math.Clamp((_share * (1 + Softness)) - late, 0, 1);
        return MathF.PI * own * own * (3 - (2 * own));
    }

    /// <summary>Light falls from the upper left, so what rises on the right turns away from it.</summary>
    private static float LightAt(float turned, bool isFirstSide) => 1 - ((isFirstSide ? 0.34f : 0.16f) * MathF.Sin(turned));
}
