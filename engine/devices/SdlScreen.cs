using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>
/// Brings pictures into a window: through OpenGL, or from memory where there is none. A lost device is replaced, and
/// everything on it is made anew.
/// </summary>
internal sealed unsafe class SdlScreen : IDisposable
{
    private readonly SDL_Window* _window;
    private SDL_GLContextState* _context;
    private GlSurface? _device;
    private MemorySurface? _memory;
    private SDL_Surface* _shown;
    private bool _isStale;
    private bool _isSynchronised = true;

    public SdlScreen(SDL_Window* window)
    {
        _window = window;
        OpenDevice();
    }

    public void SetVerticalSync(bool isOn)
    {
        _isSynchronised = isOn;
        if (_device is not null)
        {
            SDL_GL_SetSwapInterval(isOn ? 1 : 0);
        }
    }

    /// <summary>The window may have lost its picture, and gets all of the next one.</summary>
    public void Forget() => _isStale = true;

    public void Show(PictureMaker pictures, (int Width, int Height) size)
    {
        if (_device is { IsLost: true })
        {
            Log.Warning("The graphics device was lost; it is opened again.");
            CloseDevice();
            OpenDevice();
        }

        if (_device is null)
        {
            ShowFromMemory(pictures, size);
            return;
        }

        _device.Resize(size.Width, size.Height);
        pictures.Paint(_device);
        _device.Finish();
        if (!SDL_GL_SwapWindow(_window))
        {
            Log.Warning($"The picture can't be shown ({SDL_GetError()}); the graphics device is opened again.");
            CloseDevice();
            OpenDevice();
            Picture.Changed();
        }
    }

    public void Dispose()
    {
        CloseDevice();
        _memory?.Dispose();
    }

    private void OpenDevice()
    {
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_OPENGL) != 0)
        {
            _context = SDL_GL_CreateContext(_window);
            _device = _context is null ? null : GlSurface.Create();
        }

        if (_device is null)
        {
            Log.Info("There is no graphics device to draw with; the processor draws the pictures.");
            CloseDevice();
        }

        SetVerticalSync(_isSynchronised);
    }

    private void CloseDevice()
    {
        _device?.Dispose();
        _device = null;
        if (_context is not null)
        {
            SDL_GL_DestroyContext(_context);
            _context = null;
        }
    }

    private void ShowFromMemory(PictureMaker pictures, (int Width, int Height) size)
    {
        if (_memory is null || _memory.Width != size.Width || _memory.Height != size.Height)
        {
            _memory?.Dispose();
            _memory = new MemorySurface(size.Width, size.Height);
        }

        pictures.Paint(_memory);
        var shown = SDL_GetWindowSurface(_window);
        if (_isStale || shown != _shown)
        {
            _memory.Changed.Add(SKRectI.Create(size.Width, size.Height));
            _isStale = false;
            _shown = shown;
        }

        var changed = _memory.Changed.All;
        if (changed.IsEmpty)
        {
            return;
        }

        var pixels = _memory.Page.Picture;
        var colours = MemorySurface.Colours == SKColorType.Bgra8888 ? SDL_PIXELFORMAT_BGRX32 : SDL_PIXELFORMAT_RGBX32;
        var picture = SDL_CreateSurfaceFrom(size.Width, size.Height, colours, pixels.GetPixels(), pixels.RowBytes);
        var parts = stackalloc SDL_Rect[changed.Length];
        for (var i = 0; i < changed.Length; i++)
        {
            var part = new SDL_Rect { x = changed[i].Left, y = changed[i].Top, w = changed[i].Width, h = changed[i].Height };
            SDL_BlitSurface(picture, &part, shown, &part);
            parts[i] = part;
        }

        _isStale = !SDL_UpdateWindowSurfaceRects(_window, parts, changed.Length);
        SDL_DestroySurface(picture);
        _memory.Changed.Clear();
    }
}
