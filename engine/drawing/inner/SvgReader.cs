using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using SkiaSharp;
using Svg.Skia;

namespace Zerin.Engine;

/// <summary>Reads SVG drawings.</summary>
internal static class SvgReader
{
    private static readonly ConcurrentDictionary<string, (WeakReference<SKPicture> Picture, Vector2 Size)> Known = [];

    /// <summary>
    /// One scene after the other has the same drawings, which take much longer to read than to draw: what is still in memory
    /// is not read again. Nobody may dispose it.
    /// </summary>
    public static SKPicture? ReadShared(string text, out Vector2 size)
    {
        var key = Convert.ToHexString(SHA256.HashData(MemoryMarshal.AsBytes(text.AsSpan())));
        if (Known.TryGetValue(key, out var known) && known.Picture.TryGetTarget(out var picture))
        {
            size = known.Size;
            return picture;
        }

        picture = Read(text, out size);
        if (picture is not null)
        {
            Known[key] = (new(picture), size);
        }

        return picture;
    }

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
