using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A sprite as it lies on a sheet, made for one scale.</summary>
internal sealed class Print(Sheet sheet, SKRectI place, Vector2 scale, Vector2 corner)
{
    public Sheet Sheet { get; } = sheet;

    /// <summary>Its place on the sheet, with a transparent edge that smooths it when it is turned.</summary>
    public SKRectI Place { get; } = place;

    /// <summary>Pixels of the sheet for each pixel of the sprite.</summary>
    public Vector2 Scale { get; } = scale;

    /// <summary>The point of the sprite, from its upper left corner, that lies in the upper left corner of the place.</summary>
    public Vector2 Corner { get; } = corner;

    /// <summary>Width of the edge that is left out where the sprite lies straight and has to meet its neighbours.</summary>
    public int Edge { get; init; }

    /// <summary>Hides whatever lies behind it, but for the edge.</summary>
    public bool IsOpaque { get; init; }

    /// <summary>The state of the texture that it shows.</summary>
    public int Version { get; set; }

    /// <summary>Number of the last picture in which it was used.</summary>
    public long LastUsed { get; set; }

    public bool IsGone { get; set; }
}
