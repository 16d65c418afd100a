using SkiaSharp;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>The picture of a window, drawn by the graphics device.</summary>
internal sealed class GlSurface : Surface
{
    private const int StencilBits = 8;

    private readonly GRContext _context;
    private readonly Gl _gl;
    private GRBackendRenderTarget? _target;
    private SKSurface? _surface;

    private GlSurface(GRContext context)
    {
        _context = context;
        _gl = new Gl(context);
        Press = new Batch(this);
        MaxSheetSize = _gl.MaxTextureSize;
    }

    public override SKCanvas Canvas => _surface?.Canvas ?? throw new InvalidOperationException("The surface has no size yet.");
    public override int Width => _target?.Width ?? 0;
    public override int Height => _target?.Height ?? 0;
    public override int MaxSheetSize { get; }
    public override IPress Press { get; }

    /// <summary>The device has forgotten everything, after a driver's crash for example.</summary>
    public bool IsLost => _context.IsAbandoned;

    /// <summary>Takes the current context. Null when Skia can't work with it, or draws faster without it.</summary>
    public static GlSurface? Create()
    {
        // Under X11 Skia would call the functions of EGL that the driver only pretends to have.
        using var functions = GRGlInterface.CreateOpenGl(
            static name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        var context = functions is null || (Gl.IsImitated && !SdlWindow.TakesImitation) ? null : GRContext.CreateGl(functions);
        return context is null ? null : new GlSurface(context);
    }

    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
        {
            return;
        }

        _surface?.Dispose();
        _target?.Dispose();
        _target = new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(0, Gl.Rgba8));
        _surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    public void Finish() => _context.Flush();

    public override Sheet NewSheet(int width, int height) => new GlSheet(_gl, width, height);

    public override void Read(SKPixmap target, int x = 0, int y = 0) =>
        _surface?.ReadPixels(target.Info, target.GetPixels(), target.RowBytes, x, y);

    public override void Dispose()
    {
        base.Dispose();
        Press.Dispose();
        _surface?.Dispose();
        _target?.Dispose();
        _context.Dispose();
    }
}
