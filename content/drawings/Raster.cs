using ContentPack.Building;
using SkiaSharp;
using Svg.Skia;

namespace ContentPack.Drawings;

/// <summary>Turns drawings into pictures of pixels.</summary>
public static class Raster
{
    // What is drawn has many equal pixels. Packed as they are, they take a sixth less room and half the time to pack and to unpack.
    private static readonly SKPngEncoderOptions AsTheyAre = new(SKPngEncoderFilterFlags.None, 6);

    public static SKPicture Read(string svg)
    {
        using var drawing = new SKSvg();
        if (drawing.FromSvg(svg) is not { } picture)
        {
            throw new SourceException("", "", $"this drawing can't be read: {svg[..Math.Min(svg.Length, 200)]}");
        }

        // The drawing takes its picture with it when it goes.
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(picture.CullRect).DrawPicture(picture);
        return recorder.EndRecording();
    }

    /// <summary>The whole drawing, enlarged.</summary>
    public static byte[] Draw(string svg, int width, int height, float scale) => Draw((int)(width * scale), (int)(height * scale), canvas =>
    {
        using var picture = Read(svg);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
    });

    /// <param name="isOpaque">For what covers all of it: such a picture is read and shown in half the time.</param>
    public static byte[] Draw(int width, int height, Action<SKCanvas> draw, bool isOpaque = false)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));
        surface.Canvas.Clear();
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        return ToPng(image);
    }

    public static byte[] ToPng(SKImage image)
    {
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(AsTheyAre)!; // Pixels in memory can be packed.
        return data.ToArray();
    }
}
