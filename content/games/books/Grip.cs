using System.Numerics;
using ContentPack.Drawings;

namespace ContentPack.Games.Books;

/// <summary>
/// Where somebody has a thing: in the hand, in the mouth, on the head or on a foot. It is there in whatever he does, and goes along with
/// that part of the body where he moves.
/// </summary>
internal sealed class Grip
{
    // The part that takes it along, and where it is, counted from what turns there in the figure's drawing.
    private static readonly Dictionary<string, (string Part, string From, Vector2 Beside)> Spots = new()
    {
        ["hand"] = ("arm-far", "arm-far", new(4, 68)),
        ["near-hand"] = ("arm-near", "arm-near", new(0, 70)),
        ["mouth"] = ("head", "mouth", new(2, 12)),
        ["face"] = ("head", "eyes", new(0, 14)),
        ["head"] = ("head", "eyes", new(-14, -74)),
        ["belly"] = ("body", "body", new(12, -40)),
        ["foot"] = ("leg-far", "leg-far", new(12, 52)),
        ["near-foot"] = ("leg-near", "leg-near", new(10, 52)),
    };

    /// <summary>From the shoulder to the middle of the hand.</summary>
    public static readonly Vector2 Palm = new(0, 64);

    private readonly Matrix3x2 _toPage;
    private readonly Vector2 _pivot;

    /// <param name="holder">Has it.</param>
    /// <param name="figure">His drawing.</param>
    /// <param name="spot">One of those known.</param>
    /// <param name="beside">So many pixels of the page right of it and below.</param>
    public Grip(PropDrawing holder, FigureDrawing figure, string spot, Vector2 beside)
    {
        (Holder, IsStanding, IsHand) = (holder, spot is "head" or "foot" or "near-foot", spot is "hand" or "near-hand");
        (Part, var from, var place) = Spots[spot];
        _pivot = FigurePose.PivotOf(figure, Part);
        _toPage = holder.ToPage(figure, Part);
        Place = Vector2.Transform(FigurePose.PivotOf(figure, from) + place, _toPage) + beside;
    }

    public static string AllSpots => string.Join(", ", Spots.Keys);

    public PropDrawing Holder { get; }

    /// <summary>The part of the body that takes it along.</summary>
    public string Part { get; }

    /// <summary>Its foot is there, not its middle.</summary>
    public bool IsStanding { get; }

    public bool IsHand { get; }

    /// <summary>On the page.</summary>
    public Vector2 Place { get; }

    public static bool IsSpot(string word) => Spots.ContainsKey(word);

    /// <summary>How it is on that part of a figure that moves: from its pivot, upwards.</summary>
    /// <param name="foot">On the page.</param>
    /// <param name="degrees">By which it is turned there, with the clock.</param>
    public (Vector2 Foot, float Degrees, Vector2 Scale) OnPart(Vector2 foot, float degrees, bool isFlipped)
    {
        Matrix3x2.Invert(_toPage, out var back);
        var at = Vector2.Transform(foot, back);
        var up = Vector2.TransformNormal(Vector2.Transform(-Vector2.UnitY, Matrix3x2.CreateRotation(degrees * MathF.PI / 180)), back);
        var size = up.Length();
        var across = isFlipped == _toPage.GetDeterminant() < 0 ? size : -size;
        return (new(at.X - _pivot.X, _pivot.Y - at.Y), MathF.Atan2(-up.X, -up.Y) * 180 / MathF.PI, new(across, size));
    }
}
