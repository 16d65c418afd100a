using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Lays prints onto a surface, each over those before.</summary>
internal interface IPress : IDisposable
{
    /// <summary>Calls to the surface since the picture began.</summary>
    int CallCount { get; }

    /// <summary>Whether what is drawn comes together beside the surface first, as behind a mask.</summary>
    bool IsOnLayer { get; set; }

    void BeginPicture();

    /// <summary>Adds a part of a sheet. The matrix turns its pixels, from its upper left corner, into those of the surface.</summary>
    void Add(in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint);

    /// <summary>Sends off everything gathered. Has to come before a clip or a layer begins or ends.</summary>
    void Flush();
}
