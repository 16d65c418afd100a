using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Draws all cameras and canvases in their order, onto the window or into memory.</summary>
public sealed class PictureMaker : IDisposable
{
    // The virtual screen takes the window's shape between these; beyond that, bars stay empty. Screens that are sold as
    // 21:9 are a little wider.
    private const float NarrowestShape = 4f / 3;
    private const float WidestShape = 2.4f;
    private const int StepsPerSecond = 60;

    // Half the pictures will do for leaves in the wind, as long as nothing has to follow a hand.
    private const int StepsUntilCalm = 10 * StepsPerSecond;
    private const int CalmRate = 30;

    // Then the child has gone away, unless it watches a film.
    private const int StepsUntilAlone = 60 * StepsPerSecond;
    private const int AloneRate = 10;

    // A game that was left open must not warm the room.
    private const int StepsUntilAsleep = 300 * StepsPerSecond;
    private const int AsleepRate = 1;

    private readonly Painter _painter = new();
    private readonly StagePainter _stage;
    private Surface? _surface;
    private Scene? _scene;
    private bool _isOwnSurface;
    private long _shownVersion = -1;
    private (int Width, int Height) _shownSize;
    private (long Arrangement, Surface? Surface, int Width, int Height) _rehearsed;
    private long _shownStep = long.MinValue / 2;
    private long _hurriedStep = long.MinValue / 2;
    private bool _isKeptAwake;

    internal PictureMaker(IWindow window)
    {
        _stage = new StagePainter(_painter, Cameras);
        TakeShapeOf(window);
    }

    public Vector2 VirtualSize { get; private set; }

    internal Cameras Cameras { get; } = new();

    /// <summary>Most pictures a second.</summary>
    internal int DrawingRate { get; set; } = StepsPerSecond;

    /// <summary>Somebody looks on for a long time without touching anything.</summary>
    internal bool IsWatched { get; set; }

    internal bool HasShownAny => _shownVersion >= 0;

    internal long ShownCount { get; private set; }

    internal bool IsDrawnByDevice => _surface is GlSurface;

    /// <summary>How many calls to the device the last picture took.</summary>
    internal int CallCount => _painter.Press.CallCount;

    /// <summary>A picture of the whole screen as it is now, as large as in the window and without the bars beside it.</summary>
    public Texture TakePicture()
    {
        // A window that has lost its device has no new one before its next picture.
        var (width, height) = Game.Current.Devices.Window.PixelSize;
        if (_surface is not { IsAlive: true } || (_isOwnSurface && (_surface.Width, _surface.Height) != (width, height)))
        {
            if (_isOwnSurface)
            {
                _surface?.Dispose();
            }

            _surface = new MemorySurface(width, height);
            _isOwnSurface = true;
        }

        Paint(_surface);
        var toSurface = ToSurface(_surface.Width, _surface.Height);
        var size = VirtualSize * toSurface.M11;
        var taken = Texture.Blank((int)MathF.Round(size.X), (int)MathF.Round(size.Y), isOpaque: true);
        using var pixels = taken.Peek();
        _surface.Read(pixels, (int)toSurface.M31, (int)(_surface.Height - toSurface.M32));
        return taken;
    }

    public void Dispose()
    {
        if (_isOwnSurface)
        {
            _surface?.Dispose();
        }

        _painter.Dispose();
    }

    /// <summary>Called once, when the window has its size: what is laid out later counts on it.</summary>
    internal void TakeShapeOf(IWindow window)
    {
        var (width, height) = window.PixelSize;
        var shape = Math.Clamp((float)width / Math.Max(1, height), NarrowestShape, WidestShape);
        VirtualSize = new(MathF.Round(Screen.DefaultHeight * shape), Screen.DefaultHeight);
    }

    /// <summary>The point of the virtual screen that lies at a pixel of the window, counted from its upper left corner.</summary>
    internal Vector2 ToScreen(Vector2 pixel)
    {
        var (width, height) = Game.Current.Devices.Window.PixelSize;
        return Matrix3x2.Invert(ToSurface(width, height), out var toScreen) ? Vector2.Transform(pixel, toScreen) : pixel;
    }

    /// <summary>Has the window show a new picture, if it would look different from the last and is due.</summary>
    internal void Draw(IWindow window)
    {
        var step = Game.Current.StepCount;
        var isWatched = IsWatched || Game.Current.Videos.IsAnyPlaying;
        if (isWatched != _isKeptAwake)
        {
            _isKeptAwake = isWatched;
            window.KeepAwake(isWatched);
        }

        if ((_shownVersion == Picture.Version && _shownSize == window.PixelSize && !_painter.IsUnsettled) || !window.IsSeen)
        {
            return;
        }

        // A window that has lost its picture, or has a new size, doesn't wait.
        if (_shownSize != window.PixelSize || step - _shownStep >= StepsPerSecond / Math.Min(DrawingRate, RateOfRest(step)))
        {
            (_shownVersion, _shownSize, _shownStep) = (Picture.Version, window.PixelSize, step);
            ShownCount++;
            window.Show(this);
        }
    }

    internal void TidyUp()
    {
        _surface?.TidyUp();
        SKGraphics.PurgeResourceCache(); // Smaller copies of pictures from which prints were made.
        Picture.Rearranged(); // What is missing now is made together.
    }

    /// <summary>The window may have lost its picture, and gets a new one at once.</summary>
    internal void ShowAgain() => _shownSize = default;

    /// <summary>What moves now is so large that it would stutter with half the pictures.</summary>
    internal void Hurry() => _hurriedStep = Game.Current.StepCount;

    private int RateOfRest(long step) => (step - Game.Current.Input.LastStep) switch
    {
        > StepsUntilAsleep when !_isKeptAwake => AsleepRate,
        > StepsUntilAlone when !_isKeptAwake => AloneRate,
        > StepsUntilCalm when _hurriedStep < step - 1 => CalmRate,
        _ => StepsPerSecond,
    };

    /// <summary>Draws everything onto the window's surface.</summary>
    internal void Paint(Surface surface)
    {
        if (_surface != surface)
        {
            if (_isOwnSurface)
            {
                _surface?.Dispose();
            }

            (_surface, _isOwnSurface) = (surface, false);
        }

        surface.Prints.BeginPicture();
        var setting = (Picture.Arrangement, surface, surface.Width, surface.Height);
        if (_rehearsed != setting)
        {
            _rehearsed = setting;
            Paint(surface, isRehearsal: true);
            surface.Prints.MakeAnnounced();
        }

        Paint(surface, isRehearsal: false);
        if (_scene != Scene.Active)
        {
            // A still scene would keep the pictures of the one before for ever.
            _scene = Scene.Active;
            surface.Prints.KeepOnlyShown();
            FramedPixels.FreeSpare();
        }
    }

    private void Paint(Surface surface, bool isRehearsal)
    {
        var toSurface = ToSurface(surface.Width, surface.Height);
        var (scale, bars) = (toSurface.M11, new Vector2(toSurface.M31, surface.Height - toSurface.M32));
        _painter.BeginPicture(surface, isRehearsal);
        var press = _painter.Press;
        var depth = press.Depth;
        if (bars.X >= 1 || bars.Y >= 1)
        {
            press.Fill(SKColors.Black);
            press.BeginArea(new ClipShape(SKRect.Create(VirtualSize.X, VirtualSize.Y), 0, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(bars)).Pixels);
        }

        _painter.Free = new(bars.Y, surface.Height - bars.Y);
        _stage.Paint(toSurface, scale);
        press.EndTo(depth);
        press.EndPicture();
    }

    /// <summary>The virtual screen as large as it fits, in the middle. It counts from below, a surface from above.</summary>
    private Matrix3x2 ToSurface(int width, int height)
    {
        var scale = MathF.Min(width / VirtualSize.X, height / VirtualSize.Y);
        var bars = (new Vector2(width, height) - (VirtualSize * scale)) / 2;
        return new(scale, 0, 0, -scale, bars.X, height - bars.Y);
    }

    internal bool IsInView(Renderer renderer)
    {
        var bounds = renderer.Bounds;
        if (renderer.Node.GetAbove<Canvas>() is not null)
        {
            return bounds.Overlaps(new(0, 0, VirtualSize.X, VirtualSize.Y));
        }

        for (var i = 0; i < Cameras.Count; i++)
        {
            if (Cameras[i].Sees(renderer.Node) && Cameras[i].View.Overlaps(bounds))
            {
                return true;
            }
        }

        return false;
    }
}
