using App.UI.Kit;

namespace App.ArtActivities.Scripts;

/// <summary>Fills everything of one colour around the finger, up to the lines.</summary>
public sealed class FillBucket : ArtTool
{
    private const string Splash = "sound_bubble_pop";

    private readonly Queue<int> _queue = new();

    protected override void OnTapDown(Pixel[] pixels, PixelSpace space)
    {
        TextureWriter.CommitAction();
        var target = pixels[space.GetIndexAtPosition()];
        if (FloodFill(pixels, space, target, Colour))
        {
            UiSounds.Play(Splash);
        }
    }

    private static bool AreColorsEqual(Pixel first, Pixel second) =>
        first.R == second.R && first.G == second.G && first.B == second.B && AreBytesClose(first.A, second.A);

    private static bool AreBytesClose(byte first, byte second) => Math.Abs(first - second) < TextureWriter.AlphaThreshold;

    /// <returns>Whether anything was painted.</returns>
    private bool FloodFill(Pixel[] pixels, PixelSpace space, Pixel target, Pixel replacement)
    {
        var start = space.GetIndexAtPosition();
        if (AreColorsEqual(target, replacement) || TextureWriter.IsApproxBlack(TextureWriter.StartPixels[start]))
        {
            return false;
        }

        var (left, bottom, right, top) = (space.X, space.Y, space.X, space.Y);
        Paint(start);
        while (_queue.TryDequeue(out var at))
        {
            var (x, y) = (at % space.Width, at / space.Width);
            (left, bottom, right, top) = (Math.Min(left, x), Math.Min(bottom, y), Math.Max(right, x), Math.Max(top, y));
            Visit(x > 0, at - 1);
            Visit(x < space.Width - 1, at + 1);
            Visit(y < space.Height - 1, at + space.Width);
            Visit(y > 0, at - space.Width);
        }

        TextureWriter.Touch(left, bottom, right, top);
        return true;

        void Visit(bool isInside, int at)
        {
            if (isInside && AreColorsEqual(pixels[at], target))
            {
                Paint(at);
            }
        }

        void Paint(int at)
        {
            pixels[at] = replacement;
            _queue.Enqueue(at);
        }
    }
}
