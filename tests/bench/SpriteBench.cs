/*
 * Compares the engine's sprite drawing with a loop that draws the same thousand pictures straight
 * onto the canvas. For each of two sizes, Run first measures PlainLoop as a single renderer, then
 * a thousand sprite nodes that Drift moves. Both ways take their pictures from MakeKind, their
 * tints from TintOf and their movement from PlaceOf, so a change to one of these reaches both
 * sides and the comparison stays fair.
 */
using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine.Bench;

/// <summary>A thousand moving, turned and tinted sprites, against a plain loop that draws each by itself.</summary>
internal static class SpriteBench
{
    private const int Count = 1000;
    private const int KindCount = 16;

    public static void Run()
    {
        foreach (var size in new[] { 32, 128 })
        {
            using var bench = new Bench();
            bench.Show(new Node("Plain", new PlainLoop(size)));
            var plain = bench.Measure();

            var kinds = Enumerable.Range(0, KindCount).Select(kind => MakeKind(kind, size)).ToArray();
            bench.Show([.. Enumerable.Range(0, Count).Select(i => new Node(
                "Sprite", new SpriteRenderer { Sprite = Sprite.Create(kinds[i % KindCount]), Colour = TintOf(i) }, new Drift(i)))]);
            var own = bench.Measure();
            // The means are milliseconds for a frame: 4 against 10 gives 250 frames a second
            // against 100, 2.5 times as many.
            Console.WriteLine(FormattableString.Invariant(
                $"{Count} sprites of {size} x {size}: {1000 / own.Mean:0} frames a second against {1000 / plain.Mean:0} of a plain loop, {plain.Mean / own.Mean:0.0} times as many"));
            Console.WriteLine($"    with sheets {own}\n    plain loop  {plain}");
        }
    }

    private static Texture MakeKind(int kind, int size)
    {
        // The window is 720 high and the virtual screen 1080: so many pixels become just the wanted size.
        var pixels = size * 3 / 2;
        using var picture = new SKBitmap(new SKImageInfo(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { Color = SKColor.FromHsl(kind * 360f / KindCount, 90, 60), IsAntialias = true };
        canvas.Clear();
        canvas.DrawCircle(pixels / 2f, pixels / 2f, pixels / 2f, paint);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return Texture.Decode(png!.AsSpan()) ?? throw new InvalidOperationException("The picture can't be read.");
    }

    /// <summary>
    /// The remainders by 7, 5 and 3 repeat together only after 105 sprites, so there are 105 tints.
    /// No channel falls below 0.5, which keeps the kinds recognizable.
    /// </summary>
    private static Colour TintOf(int i) => new(0.5f + (i % 7 / 14f), 0.5f + (i % 5 / 10f), 0.5f + (i % 3 / 6f));

    /// <summary>
    /// Depends on nothing but the index and the time, so both ways can work it out separately and
    /// agree. Places stay within 9 by 5 units of the middle, 900 by 500 pixels, and a sprite turns
    /// by 90 degrees a second.
    /// </summary>
    private static (Vector2 Place, float Degrees) PlaceOf(int i, double now) => (
        new Vector2(MathF.Sin((float)now + i), MathF.Cos(((float)now * 0.7f) + (i * 1.3f))) * new Vector2(9, 5),
        ((float)now * 90) + i);

    private sealed class Drift(int index) : Component
    {
        protected internal override void OnUpdate()
        {
            var (place, degrees) = PlaceOf(index, Time.Now);
            Node.LocalPosition = new(place, 0);
            Node.Angle = degrees;
        }
    }

    /// <summary>What one would write first.</summary>
    private sealed class PlainLoop(int size) : Renderer, IInk
    {
        private readonly SKImage[] _kinds = [.. Enumerable.Range(0, KindCount).Select(kind =>
        {
            using var texture = MakeKind(kind, size);
            return SKImage.FromEncodedData(texture.EncodePng());
        })];

        // With smooth edges, which turned sprites have on sheets too.
        private readonly SKPaint[] _paints = [.. Enumerable.Range(0, Count).Select(i => new SKPaint
        {
            IsAntialias = true,
            ColorFilter = SKColorFilter.CreateBlendMode(
                new((byte)(TintOf(i).R * 255), (byte)(TintOf(i).G * 255), (byte)(TintOf(i).B * 255)), SKBlendMode.Modulate),
        })];

        internal override Rect Extent => new(-960, -540, 1920, 1080);

        public int Version { get; private set; }

        public SKRect DrawnArea => new(-960, -540, 960, 540);

        public bool CanBeDivided(in Matrix3x2 place) => false;

        internal override void Paint(Painter painter)
        {
            // The places follow from the time inside Draw, and no node changes. So each Paint
            // reports a change itself and raises Version, or an earlier picture could pass for the
            // present one.
            Picture.Changed();
            Version++;
            painter.Draw(this);
        }

        public void Draw(SKCanvas canvas, SKColor tint, float share)
        {
            for (var i = 0; i < Count; i++)
            {
                var (place, degrees) = PlaceOf(i, Time.Now);
                canvas.Save();
                // On the canvas y grows downwards and angles run clockwise, so both are negated to
                // match what the nodes show. A unit is 100 pixels.
                canvas.Translate(place.X * 100, -place.Y * 100);
                canvas.RotateDegrees(-degrees);
                var image = _kinds[i % KindCount];
                canvas.DrawImage(image, -image.Width / 2f, -image.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear), _paints[i]);
                canvas.Restore();
            }
        }
    }
}
