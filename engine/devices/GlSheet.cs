/*
 * Keeps one texture and shows it to Skia as an image without copying it. Pixels reach it through
 * Gl, while Skia only reads it, so the texture has to outlive the image and is deleted here.
 */
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A sheet in the memory of the graphics device.</summary>
internal sealed class GlSheet : Sheet
{
    private readonly Gl _gl;
    private readonly uint _texture;
    private readonly GRBackendTexture _forSkia;

    public GlSheet(Gl gl, int width, int height) : base(width, height)
    {
        _gl = gl;
        _texture = gl.NewTexture(width, height);
        // The format has to be the one that NewTexture asks for.
        _forSkia = new GRBackendTexture(width, height, false, new GRGlTextureInfo(Gl.Texture2D, _texture, Gl.Rgba8));
        Image = SKImage.FromTexture(gl.Context, _forSkia, GRSurfaceOrigin.TopLeft, SKColorType.Rgba8888, SKAlphaType.Premul)
            ?? throw new InvalidOperationException($"The graphics device has no room for a sheet of {width} x {height}.");
    }

    public override SKImage Image { get; }

    public override void Write(SKPixmap pixels, int x, int y) => _gl.Write(_texture, pixels, x, y);

    public override void Dispose()
    {
        Forget();
        Image.Dispose();
        _forSkia.Dispose();
        // An abandoned context has lost its textures, and the number might by now mean another
        // one.
        if (!_gl.Context.IsAbandoned)
        {
            _gl.Delete(_texture);
        }
    }

    protected override void Erase()
    {
        // Clears by writing a transparent picture of full size, which briefly takes four bytes a
        // pixel: 16 MiB for 2048 x 2048.
        using var nothing = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        nothing.Erase(SKColors.Transparent);
        using var pixels = nothing.PeekPixels();
        Write(pixels, 0, 0);
    }
}
