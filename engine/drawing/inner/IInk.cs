using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Texts and lines: what changes too often to be kept as a print.</summary>
internal interface IInk
{
    /// <summary>Grows when it looks different.</summary>
    int Version { get; }

    /// <summary>Where it leaves any colour, in its own pixels. Y goes down.</summary>
    SKRect DrawnArea { get; }

    /// <summary>Whether a part of it comes out just as in the whole. So do pictures of letters, but not the edges of shapes.</summary>
    bool CanBeDivided(in Matrix3x2 place);

    void Draw(SKCanvas canvas, SKColor tint, float share);
}
