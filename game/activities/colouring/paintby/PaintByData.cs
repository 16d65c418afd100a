using Zerin.Engine;
using Zerin.State;

namespace App.PaintBy.Scripts;

public sealed class PaintByData : State
{
    /// <summary>The areas of the picture.</summary>
    public List<PaintPiece> PaintPieces { get; internal set; } = [];

    /// <summary>The palette. A colour's key is its place in it.</summary>
    public IReadOnlyList<LpPaintBy.Color> Colors { get; internal set; } = [];

    public int CurrentColorKey { get; internal set; }

    public Colour CurrentColor { get; internal set; } = new(0, 0, 0, 0);

    public bool GameComplete { get; internal set; }

    public bool IsReplay { get; internal set; }
}
