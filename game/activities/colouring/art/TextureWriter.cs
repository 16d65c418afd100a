using System.Numerics;
using System.Runtime.InteropServices;
using App.Activities.Colouring.Art;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>The canvas: the picture's pixels, into which the tools paint, and the way back to what was there before.</summary>
public sealed class TextureWriter : Component
{
    public const byte AlphaThreshold = 40;

    private readonly AlphaAsBlack _pixelProcessor = new(AlphaThreshold);
    private Pixel[] _pixels = [];
    private Pixel[] _startPixels = [];
    private PaintFilm? _film;
    private Caretaker? _caretaker;
    private (int Left, int Bottom, int Right, int Top)? _changed;
    private bool _isBegun;

    public required ArtActivitiesModel Model { get; init; }

    /// <summary>Shows the picture to be coloured, with transparent paper, and then what is painted in it.</summary>
    public required SpriteRenderer Renderer { get; init; }

    public bool IsReady => _film is not null;

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>The picture's lines and nothing else. Paint keeps off whatever is more than faint in it.</summary>
    public ReadOnlySpan<Pixel> StartPixels => _startPixels;

    /// <summary>The picture on the screen.</summary>
    private Rect Bounds
    {
        get
        {
            var half = new Vector3(GetSize() * Node.WorldScale / 2, 0);
            return Rect.Between(Camera.Main.WorldToScreen(Node.Position - half), Camera.Main.WorldToScreen(Node.Position + half));
        }
    }

    /// <summary>Takes over the picture that is shown.</summary>
    public void MarkReady()
    {
        var picture = Renderer.Sprite?.Texture ?? throw new InvalidOperationException("There is no picture to be coloured.");
        (Width, Height) = (picture.Width, picture.Height);
        Pixel[] lines = [.. MemoryMarshal.Cast<byte, Pixel>(picture.ReadPixels())];
        _pixels = [.. lines];
        _pixelProcessor.ProcessPixels(_pixels);
        _startPixels = [.. _pixels];
        _film = new PaintFilm(Width, Height, lines, _pixels, at => IsApproxBlack(_startPixels[at]));
        _caretaker = new Caretaker(new Originator(_pixels), Caretaker.BudgetFor(_pixels.Length));
        Renderer.Sprite = Sprite.Create(_film.Texture, pixelsPerUnit: Renderer.Sprite.PixelsPerUnit);
        _film.ShowAll();
    }

    /// <summary>Of the picture, in units.</summary>
    public Vector2 GetSize() => Renderer.Sprite?.Bounds.Size ?? Vector2.Zero;

    public bool IsWithinTexture(Vector2 position) => Bounds.Contains(position);

    public Vector2 ClosestPoint(Vector2 position) => Vector2.Clamp(position, new(Bounds.Left, Bounds.Bottom), new(Bounds.Right, Bounds.Top));

    public void GetPixelBufferFromScreenPos(Vector2 position, Action<Pixel[], PixelSpace> operation)
    {
        var (bounds, size) = (Bounds, new Vector2(Width, Height));
        var pixel = Vector2.Clamp((position - new Vector2(bounds.Left, bounds.Bottom)) / bounds.Size * size, Vector2.Zero, size - Vector2.One);
        operation(_pixels, new((int)pixel.X, (int)pixel.Y, Width, Height));
    }

    /// <summary>Notes what a tool has painted over. It is seen with the next <see cref="ApplyToTexture"/>.</summary>
    public void Touch(int left, int bottom, int right, int top)
    {
        _isBegun = true;
        _changed = _changed is { } old
            ? (Math.Min(old.Left, left), Math.Min(old.Bottom, bottom), Math.Max(old.Right, right), Math.Max(old.Top, top))
            : (left, bottom, right, top);
    }

    public void ApplyToTexture()
    {
        if (_changed is { } part)
        {
            _changed = null;
            _film?.Show(part.Left, part.Bottom, part.Right, part.Top);
        }
    }

    /// <summary>Before each stroke and each fill: one step that can be taken back.</summary>
    public void CommitAction()
    {
        _caretaker?.Snapshot(_isBegun);
        _isBegun = true;
        TellModel();
    }

    public void Undo()
    {
        _isBegun = _caretaker?.Undo() ?? _isBegun;
        _film?.ShowAll();
        TellModel();
    }

    /// <summary>An empty picture again. A child that taps this by mistake gets everything back with one step.</summary>
    public void Clear()
    {
        _caretaker?.Snapshot(_isBegun);
        ResetPixels();
    }

    /// <summary>As it was when it was loaded, without a way back.</summary>
    public void RestoreOriginal()
    {
        _caretaker?.EraseHistory();
        ResetPixels();
    }

    internal static bool IsApproxBlack(Pixel pixel) => pixel.A > AlphaThreshold;

    protected override void OnDestroy() => _film?.Texture.Dispose();

    private void ResetPixels()
    {
        _startPixels.CopyTo(_pixels, 0);
        _isBegun = false;
        _film?.ShowAll();
        TellModel();
    }

    private void TellModel() => Model.SetActionState(_caretaker?.AmountOfActions() ?? 0, _isBegun);
}
