/*
 * Drops whatever is drawn, so that Painter runs the same code in a rehearsal, while PrintSetter
 * only announces the prints it would need.
 */
using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Shows nothing: for a rehearsal, which only finds out what will be needed.</summary>
internal sealed class NoPress : IPress
{
    /// <summary>
    /// Holds no state, so one can be shared.
    /// </summary>
    public static readonly NoPress Instance = new();

    public int CallCount => 0;
    public int Depth => 0;

    public void BeginPicture() { }

    public void EndPicture() { }

    public void Fill(SKColor colour) { }

    public void Add(Print print, in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint) { }

    public void Add(IInk ink, in Matrix3x2 place, SKColor tint, float share) { }

    public void BeginArea(SKRectI area) { }

    public void BeginShape(in ClipShape shape) { }

    /// <summary>
    /// Depth stays 0 inside a clip too, so Painter.EndInside passes -1 here.
    /// </summary>
    public void EndTo(int depth) { }

    public void Dispose() { }
}
