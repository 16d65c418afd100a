using System.Text;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A picture of fixed size. Its pixels are read and written as RGBA with straight alpha, lowest row first.</summary>
public sealed class Texture : IDisposable
{
    private const int BytesAPixel = 4;
    private const int BlurredDivisor = 4;
    private const int ChangesKept = 8;

    private SKBitmap _pixels;

    // Holds the pixels of many a picture from a file, as long as nobody reads or writes them.
    private FramedPixels? _frame;

    // The parts that the last writings changed, each at the place of its version.
    private readonly SKRectI[] _changes = new SKRectI[ChangesKept];
    private readonly Dictionary<Rect, Sprite> _parts = [];
    private Sprite? _whole;

    internal Texture(SKBitmap pixels)
    {
        _pixels = pixels;
        (Width, Height) = (pixels.Width, pixels.Height);
    }

    public int Width { get; }
    public int Height { get; }
    public bool IsAlive { get; private set; } = true;

    /// <summary>Grows when its pixels change.</summary>
    internal int Version { get; private set; }
    internal Sprite Whole => _whole ??= Sprite.Create(this);
    internal bool IsOpaque => _pixels.AlphaType == SKAlphaType.Opaque;
    private SKRectI All => SKRectI.Create(Width, Height);

    /// <summary>Reads PNG, JPEG or SVG. Null when the bytes are no picture.</summary>
    /// <param name="isOnlyShown">Nobody reads its pixels, whose half transparent ones may lose a little then. It is on the screen sooner.</param>
    public static Texture? Decode(ReadOnlySpan<byte> bytes, bool isOnlyShown = false)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is null)
        {
            return DecodeSvg(bytes);
        }

        var (width, height, isOpaque) = (codec.Info.Width, codec.Info.Height, codec.Info.AlphaType == SKAlphaType.Opaque);
        var frame = isOpaque || isOnlyShown ? new FramedPixels(width, height, isOpaque) : null;
        var pixels = frame?.Picture ?? new SKBitmap(Info(width, height, isOpaque));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, SKCodecOptions.Default) is SKCodecResult.Success or SKCodecResult.IncompleteInput)
        {
            frame?.RepeatBorder();
            return new(pixels) { _frame = frame };
        }

        frame?.Dispose();
        pixels.Dispose();
        return null;
    }

    public static Texture Blank(int width, int height) => Blank(width, height, isOpaque: false);

    /// <summary>
    /// A drawing that is made into pixels once, whatever size it is shown in: for soft shadows and lights, which cost
    /// too much to be drawn anew while something moves. It is the caller's to dispose.
    /// </summary>
    /// <param name="isOpaque">For what covers all of it: such a picture is shown without blending, and its file is smaller.</param>
    public static Texture Draw(int width, int height, Action<Pen> draw, bool isOpaque = false)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var pen = new Pen(surface.Canvas))
        {
            draw(pen);
        }

        return Read(surface, width, height, isOpaque);
    }

    public byte[] ReadPixels()
    {
        var rgba = new byte[Width * Height * BytesAPixel];
        if (IsAlive)
        {
            CopyRows(Unframe().GetPixelSpan(), rgba, All);
        }

        return rgba;
    }

    /// <summary>Shown from the next drawing on.</summary>
    /// <param name="rgba">All pixels.</param>
    /// <param name="changed">The part in which they differ from before; whoever names it saves much time.</param>
    public void WritePixels(ReadOnlySpan<byte> rgba, Rect? changed = null)
    {
        if (rgba.Length != Width * Height * BytesAPixel)
        {
            throw new ArgumentException($"A texture of {Width} x {Height} takes {Width * Height * BytesAPixel} bytes, not {rgba.Length}.", nameof(rgba));
        }

        if (IsAlive)
        {
            var part = changed is { } box ? new SKRectI((int)box.Left, Height - (int)box.Top, (int)box.Right, Height - (int)box.Bottom) : All;
            CopyRows(rgba, Unframe().GetPixelSpan(), part);
            MarkChanged(part);
        }
    }

    public byte[] EncodePng() => Encode(static pixels => pixels.Encode(SKPngEncoderOptions.Default));

    /// <summary>A tenth as large, where colours may change a little.</summary>
    /// <param name="quality">Up to 100.</param>
    public byte[] EncodeWebp(int quality) => Encode(pixels => pixels.Encode(SKEncodedImageFormat.Webp, quality));

    public void Dispose()
    {
        if (IsAlive)
        {
            IsAlive = false;
            _pixels.Dispose();
            _frame?.Dispose();
            Picture.Changed();
        }
    }

    /// <summary>An opaque one is shown without blending and takes its pixels as they are: for videos.</summary>
    internal static Texture Blank(int width, int height, bool isOpaque)
    {
        var pixels = new SKBitmap(Info(width, height, isOpaque), SKBitmapAllocFlags.ZeroPixels);
        if (isOpaque)
        {
            pixels.Erase(SKColors.Black);
        }

        return new(pixels);
    }

    /// <summary>The same picture out of focus. A quarter of the size loses nothing then.</summary>
    internal Texture Blurred(float blur)
    {
        var soft = Blank(Math.Max(1, Width / BlurredDivisor), Math.Max(1, Height / BlurredDivisor), IsOpaque);
        using var filter = SKImageFilter.CreateBlur(blur / BlurredDivisor, blur / BlurredDivisor, SKShaderTileMode.Clamp, null, new SKRect(0, 0, soft.Width, soft.Height));
        using var paint = new SKPaint { ImageFilter = filter };
        using var pixels = Peek();
        using var image = SKImage.FromPixels(pixels);
        using var canvas = new SKCanvas(soft._pixels);
        canvas.SaveLayer(paint);
        canvas.DrawImage(image, new SKRect(0, 0, soft.Width, soft.Height), new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
        return soft;
    }

    /// <summary>Its memory itself, highest row first. Only to be read.</summary>
    internal SKPixmap Peek() => _pixels.PeekPixels();

    /// <summary>The same in the order of a file, with straight alpha.</summary>
    internal SKPixmap PeekPlain() => Unframe().PeekPixels();

    internal bool HasFrame(SKColorType colours) => _frame is not null && colours == MemorySurface.Colours;

    /// <summary>Its pixels as a sheet takes them, shared with it. Null where they have to be made.</summary>
    internal SKBitmap? ShareFrame(SKColorType colours) => HasFrame(colours) ? _frame?.Share() : null;

    /// <summary>
    /// A part of it, counted from the upper left corner, to be drawn in a smaller size: transparent pixels, which are
    /// black, must not darken the edges when several become one.
    /// </summary>
    internal SKImage ToShrink(SKRectI part)
    {
        using var all = Peek();
        using var pixels = all.ExtractSubset(part) ?? throw new ArgumentOutOfRangeException(nameof(part), part, "The texture has no such part.");
        if (IsOpaque || _frame is not null)
        {
            return SKImage.FromPixels(pixels);
        }

        using var ready = new SKBitmap(pixels.Info.WithAlphaType(SKAlphaType.Premul));
        pixels.ReadPixels(ready.Info, ready.GetPixels(), ready.RowBytes);
        ready.SetImmutable(); // So that it needn't be copied once more.
        return SKImage.FromBitmap(ready);
    }

    /// <summary>The sprite that was first made of that part. All later ones look the same and share its place on a sheet.</summary>
    internal Sprite FirstOf(Rect part, Sprite made)
    {
        if (!_parts.TryGetValue(part, out var first))
        {
            first = made;
            _parts[part] = first;
        }

        return first;
    }

    /// <summary>What has changed since an earlier version, counted from the upper left corner.</summary>
    internal SKRectI ChangedSince(int version)
    {
        if (Version - version > ChangesKept)
        {
            return All;
        }

        var changed = _changes[Version % ChangesKept];
        for (var later = version + 1; later < Version; later++)
        {
            changed.Union(_changes[later % ChangesKept]);
        }

        return changed;
    }

    private void MarkChanged(SKRectI part)
    {
        Version++;
        _changes[Version % ChangesKept] = part;
        Picture.Changed();
    }

    private static SKImageInfo Info(int width, int height, bool isOpaque) =>
        new(width, height, SKColorType.Rgba8888, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Unpremul);

    private static Texture? DecodeSvg(ReadOnlySpan<byte> bytes)
    {
        using var drawing = SvgReader.Read(Encoding.UTF8.GetString(bytes), out var size);
        if (drawing is null)
        {
            return null;
        }

        var (width, height) = ((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.DrawPicture(drawing);
        return Read(surface, width, height, isOpaque: false);
    }

    private byte[] Encode(Func<SKPixmap, SKData?> encode)
    {
        using var pixels = Peek();
        using var file = encode(pixels);
        return file?.ToArray() ?? throw new InvalidOperationException("The pixels can't be encoded.");
    }

    private static Texture Read(SKSurface surface, int width, int height, bool isOpaque)
    {
        var frame = new FramedPixels(width, height, isOpaque);
        surface.ReadPixels(frame.Picture.Info, frame.Picture.GetPixels(), frame.Picture.RowBytes, 0, 0);
        frame.RepeatBorder();
        return new(frame.Picture) { _frame = frame };
    }

    /// <summary>Who reads or writes pixels expects them in the order of a file.</summary>
    private SKBitmap Unframe()
    {
        if (_frame is { } frame)
        {
            var plain = new SKBitmap(Info(Width, Height, IsOpaque));
            using (var pixels = Peek())
            {
                pixels.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
            }

            (_pixels, _frame) = (plain, null);
            frame.Dispose();
        }

        return _pixels;
    }

    /// <summary>One of the two counts its rows from below.</summary>
    private void CopyRows(ReadOnlySpan<byte> from, Span<byte> to, SKRectI part)
    {
        var (row, start, length) = (Width * BytesAPixel, part.Left * BytesAPixel, part.Width * BytesAPixel);
        for (var y = Height - part.Bottom; y < Height - part.Top; y++)
        {
            from.Slice((y * row) + start, length).CopyTo(to.Slice(((Height - 1 - y) * row) + start, length));
        }
    }
}
