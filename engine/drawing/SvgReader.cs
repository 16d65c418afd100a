using System.Numerics;
using SkiaSharp;
using Svg.Skia;

namespace Zerin.Engine;

/// <summary>Reads SVG drawings.</summary>
internal static class SvgReader
{
    /// <summary>Null when the text is no SVG or has no size.</summary>
    public static SKPicture? Read(string text, out Vector2 size)
    {
        size = default;
        try
        {
            using var svg = new SKSvg();
            if (svg.FromSvg(text) is not { } picture || picture.CullRect is not { Width: > 0, Height: > 0 } box)
            {
                return null;
            }

            size = new(box.Width, box.Height);
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(new SKRect(0, 0, box.Width, box.Height), useRTree: true);
            canvas.Translate(-box.Left, -box.Top);
            picture.Playback(canvas); // Step by step, so that the recording knows how much of the box they cover.
            return recorder.EndRecording();
        }
#pragma warning disable CA1031 // The reader has no error of its own: over a page of HTML it just stumbles.
        catch (Exception)
#pragma warning restore CA1031
        {
            return null;
        }
    }
}
