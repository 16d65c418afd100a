using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Zerin.Engine;

/// <summary>A window of the desktop, drawn by the graphics device or, without one, by the processor.</summary>
/// <param name="title">Shown in its frame and in the list of windows.</param>
/// <param name="width">Pixels that are wanted; a smaller display gets a smaller window of the same shape.</param>
/// <param name="opensFullScreen">Fills the display from the start, whatever its size.</param>
public sealed unsafe class SdlWindow(string title, int width, int height, bool opensFullScreen = false) : IWindow
{
    private const int SmallestWidth = 480;
    private const int SmallestHeight = 270;

    private readonly SdlInput _input = new();
    private readonly SwapPace _pace = new();
    private SDL_Window* _window;
    private SDL_Cursor* _pointer;
    private SdlScreen? _screen;
    private float _refreshRate;

    public (int Width, int Height) PixelSize
    {
        get
        {
            var (across, down) = (width, height);
            if (_window is not null)
            {
                SDL_GetWindowSizeInPixels(_window, &across, &down);
            }

            return (across, down);
        }
    }

    public DisplayMode Mode
    {
        get
        {
            var mode = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(_window));
            return mode is null ? new(PixelSize.Width, PixelSize.Height, 60) : ToMode(mode);
        }
    }

    public IReadOnlyList<DisplayMode> Modes
    {
        get
        {
            var modes = new List<DisplayMode> { Mode };
            using var found = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(_window));
            for (var i = 0; i < (found?.Count ?? 0); i++)
            {
                var mode = found![i];
                modes.Add(ToMode(&mode));
            }

            return modes;
        }
    }

    public bool IsFullScreen { get; private set; }

    public bool IsSeen => (SDL_GetWindowFlags(_window) & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;

    /// <summary>Whether pictures wait for the display, so that none is torn.</summary>
    public bool VerticalSync
    {
        get;
        set
        {
            field = value;
            _screen?.SetVerticalSync(value);
            _pace.Restart(value);
        }
    } = true;

    public float Dpi => SDL_GetWindowDisplayScale(_window) is > 0 and var scale ? scale * 96 : 96;

    /// <summary>For tests on a computer without a graphics device: one that the processor imitates draws all the same.</summary>
    internal static bool TakesImitation { get; set; }

    /// <summary>Where Linux knows none, looking for it would load a compiler of 100 MB that imitates one.</summary>
    private static bool HasGraphicsDevice =>
        TakesImitation || !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl") || File.Exists("/dev/dxg");

    public void Open()
    {
        if (_window is not null)
        {
            return;
        }

        // Fingers report for themselves; without this each would also move the mouse.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");

        // A click into a window in the background counts: a child doesn't know why it would have to click twice.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // Pictures from memory go straight into the window, not through an imitated device.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        if (!HasGraphicsDevice)
        {
            // Only X11 takes them from there. For Wayland a device would be imitated after all, at four times the cost.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland");
        }

        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw new NoScreenException(SDL_GetError() ?? "unknown reason");
        }

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var display = BoundsOf(SDL_GetPrimaryDisplay());
        var fit = MathF.Min(1, MathF.Min((float)display.w / width, (float)display.h / height));
        var (across, down) = ((int)(width * fit), (int)(height * fit));
        if (opensFullScreen)
        {
            flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
            (across, down) = (display.w, display.h);
        }

        _window = HasGraphicsDevice ? SDL_CreateWindow(title, across, down, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL) : null;
        if (_window is null)
        {
            _window = SDL_CreateWindow(title, across, down, flags);
        }

        if (_window is null)
        {
            throw new NoScreenException(SDL_GetError() ?? "unknown reason");
        }

        IsFullScreen = opensFullScreen;
        KeepAwake(false);
        SDL_SetWindowMinimumSize(_window, SmallestWidth, SmallestHeight);
        _screen = new SdlScreen(_window);
        _refreshRate = Mode.RefreshRate;
        VerticalSync = VerticalSync;
    }

    public void ShowIcon(Texture icon)
    {
        using var pixels = icon.PeekPlain();
        var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(_window, surface); // Keeps a copy.
        SDL_DestroySurface(surface);
    }

    /// <summary>Full screen always takes the display's own size: changing its mode would disturb other windows.</summary>
    public void Resize(int width, int height, bool fullScreen)
    {
        IsFullScreen = fullScreen;
        SDL_SetWindowFullscreen(_window, fullScreen);
        SDL_SyncWindow(_window);
        if (!fullScreen)
        {
            var density = SDL_GetWindowPixelDensity(_window) is > 0 and var found ? found : 1;
            SDL_SetWindowSize(_window, (int)(width / density), (int)(height / density));
        }
        else if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0)
        {
            // Without a window manager nobody carries out the wish.
            var display = BoundsOf(SDL_GetDisplayForWindow(_window));
            SDL_SetWindowPosition(_window, display.x, display.y);
            SDL_SetWindowSize(_window, display.w, display.h);
        }

        SDL_SyncWindow(_window);
        Picture.Changed();
    }

    public string CopiedText => SDL_GetClipboardText() ?? "";

    public void CopyText(string text) => SDL_SetClipboardText(text);

    public void ComeToFront()
    {
        if ((SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
        {
            SDL_RestoreWindow(_window);
        }

        SDL_RaiseWindow(_window);
    }

    public void ExpectText(bool isExpected)
    {
        if (isExpected)
        {
            SDL_StartTextInput(_window);
        }
        else
        {
            SDL_StopTextInput(_window);
        }
    }

    public void ShowPointer(Texture? picture, Vector2 tip)
    {
        var old = _pointer;
        _pointer = null;
        if (picture is not null)
        {
            using var pixels = picture.PeekPlain();
            var surface = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, pixels.GetPixels(), pixels.RowBytes);
            _pointer = SDL_CreateColorCursor(surface, (int)tip.X, (int)tip.Y); // Keeps a copy.
            SDL_DestroySurface(surface);
        }

        SDL_SetCursor(_pointer is null ? SDL_GetDefaultCursor() : _pointer);
        if (old is not null)
        {
            SDL_DestroyCursor(old);
        }
    }

    public void KeepAwake(bool isWatched)
    {
        if (isWatched)
        {
            SDL_DisableScreenSaver();
        }
        else
        {
            SDL_EnableScreenSaver();
        }
    }

    public void ReadInput(InputState input)
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            _input.Take(next, input, new Vector2(SDL_GetWindowPixelDensity(_window)), PixelSize);
            if (next.Type is >= SDL_EventType.SDL_EVENT_WINDOW_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST)
            {
                // Whatever has happened to it may have cost it its picture.
                _screen?.Forget();
                Game.Current.Pictures.ShowAgain();
            }
        }
    }

    public void Show(PictureMaker pictures)
    {
        _screen?.Show(pictures, PixelSize);
        _pace.HasSwapped(_refreshRate);
    }

    public void WaitForNextFrame(double seconds)
    {
        if (seconds > 0 && !_pace.DisplayWaits())
        {
            SDL_DelayNS((ulong)(seconds * 1_000_000_000));
        }
    }

    public void Dispose()
    {
        _screen?.Dispose();
        if (_window is not null)
        {
            SDL_DestroyWindow(_window);
            _window = null;
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        }
    }

    private static SDL_Rect BoundsOf(SDL_DisplayID display)
    {
        SDL_Rect bounds;
        return SDL_GetDisplayBounds(display, &bounds) ? bounds : new SDL_Rect { w = int.MaxValue, h = int.MaxValue };
    }

    private static DisplayMode ToMode(SDL_DisplayMode* mode)
    {
        var density = mode->pixel_density > 0 ? mode->pixel_density : 1;
        return new((int)(mode->w * density), (int)(mode->h * density), mode->refresh_rate);
    }
}
