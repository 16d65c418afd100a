using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Lays everything that is seen onto a surface, each thing over those before.</summary>
internal interface IPress : IDisposable
{
    /// <summary>Calls to the surface since the picture began.</summary>
    int CallCount { get; }

    /// <summary>How many areas and shapes are open.</summary>
    int Depth { get; }

    void BeginPicture();

    /// <summary>Everything is there; it has to be seen when this returns.</summary>
    void EndPicture();

    void Fill(SKColor colour);

    /// <summary>Adds a part of a print. The matrix turns its pixels, from its upper left corner, into those of the surface.</summary>
    void Add(Print print, in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint);

    /// <summary>Adds what is drawn anew each time.</summary>
    /// <param name="place">Turns its pixels, whose y goes down, into those of the surface.</param>
    /// <param name="share">How much of it has been drawn yet.</param>
    void Add(IInk ink, in Matrix3x2 place, SKColor tint, float share);

    /// <summary>What follows is cut off at whole pixels.</summary>
    void BeginArea(SKRectI area);

    /// <summary>What follows is cut off at the soft edge of a shape.</summary>
    void BeginShape(in ClipShape shape);

    /// <summary>Closes areas and shapes until so many are open.</summary>
    void EndTo(int depth);
}
