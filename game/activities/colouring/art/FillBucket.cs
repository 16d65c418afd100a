/*
 * Turns a tap into a flood fill that works row by row. OnTapDown begins the stroke, FindArea moves
 * a tap on a line to the nearest free pixel, and FloodFill repaints the connected area of like
 * colour. The fill then reports the rectangle it changed to the TextureWriter, and the splash
 * sounds only if something was painted.
 */
using App.Activities.Colouring.Art;
using App.UI.Kit;
using Kivo.Rules;

namespace App.ArtActivities.Scripts;

/// <summary>Fills everything of one colour around the finger, up to the lines.</summary>
public sealed class FillBucket : ArtTool
{
    private const string Splash = OwnEffects.BubblePop;

    // In pixels: an eye is no larger.
    private const int Reach = 64;

    /// <summary>
    /// An own stack instead of recursion, which a large area could drive too deep. Each fill
    /// empties it before it returns, so the next one can reuse it.
    /// </summary>
    private readonly Stack<int> _seeds = new();

    protected override void OnTapDown(Pixel[] pixels, PixelSpace space)
    {
        BeginStroke();
        if (FloodFill(pixels, FindArea(space), Colour))
        {
            UiSounds.Play(Splash);
        }
    }

    private static bool AreColorsEqual(Pixel first, Pixel second) =>
        first.R == second.R && first.G == second.G && first.B == second.B && AreBytesClose(first.A, second.A);

    /// <summary>
    /// Bytes are subtracted as int, so the difference can't wrap. With a threshold of 40, alpha 0
    /// and 39 count as equal, 0 and 40 do not.
    /// </summary>
    private static bool AreBytesClose(byte first, byte second) => Math.Abs(first - second) < TextureWriter.AlphaThreshold;

    /// <summary>Whoever taps a line or an eye means what lies beside it: the nearest, however small it is.</summary>
    private PixelSpace FindArea(PixelSpace tapped)
    {
        if (!IsLine(tapped))
        {
            return tapped;
        }

        // Squared distances, starting at 64 * 64 = 4096, make the search a circle: a pixel 60
        // across and 60 up is 7200 away and is passed over. If nothing free is found, the tapped
        // line pixel comes back and FloodFill refuses it.
        var (found, least) = (tapped, Reach * Reach);
        for (var y = Math.Max(0, tapped.Y - Reach); y < Math.Min(tapped.Height, tapped.Y + Reach); y++)
        {
            for (var x = Math.Max(0, tapped.X - Reach); x < Math.Min(tapped.Width, tapped.X + Reach); x++)
            {
                var distance = ((x - tapped.X) * (x - tapped.X)) + ((y - tapped.Y) * (y - tapped.Y));
                if (distance < least && !IsLine(tapped with { X = x, Y = y }))
                {
                    (found, least) = (tapped with { X = x, Y = y }, distance);
                }
            }
        }

        return found;
    }

    private bool IsLine(PixelSpace at) => TextureWriter.IsApproxBlack(TextureWriter.StartPixels[at.GetIndexAtPosition()]);

    /// <returns>Whether anything was painted.</returns>
    private bool FloodFill(Pixel[] pixels, PixelSpace space, Pixel replacement)
    {
        var start = space.GetIndexAtPosition();
        var target = pixels[start];
        // If the new colour equalled the old one, painted pixels would still count as open and the
        // loop would never end.
        if (AreColorsEqual(target, replacement) || IsLine(space))
        {
            return false;
        }

        var (left, bottom, right, top) = (space.X, space.Y, space.X, space.Y);
        _seeds.Push(start);
        while (_seeds.TryPop(out var seed))
        {
            // Several runs can push seeds into the same stretch, so this one may have been painted
            // since.
            if (!IsOpen(seed))
            {
                continue;
            }

            // A whole piece of the row at once, then what is open above and below it.
            var row = seed / space.Width;
            var (first, last) = (seed, seed);
            // The row's ends must stop the run, or it would go on in the next row: at width 10,
            // row 2 is 20 to 29.
            while (first > row * space.Width && IsOpen(first - 1))
            {
                first--;
            }

            while (last < ((row + 1) * space.Width) - 1 && IsOpen(last + 1))
            {
                last++;
            }

            pixels.AsSpan(first..(last + 1)).Fill(replacement);
            (left, right) = (Math.Min(left, first - (row * space.Width)), Math.Max(right, last - (row * space.Width)));
            (bottom, top) = (Math.Min(bottom, row), Math.Max(top, row));
            if (row > 0)
            {
                FindSeeds(first - space.Width, last - space.Width);
            }

            if (row < space.Height - 1)
            {
                FindSeeds(first + space.Width, last + space.Width);
            }
        }

        TextureWriter.Touch(left, bottom, right, top);
        return true;

        bool IsOpen(int at) => AreColorsEqual(pixels[at], target);

        void FindSeeds(int first, int last)
        {
            for (var at = first; at <= last; at++)
            {
                // One seed for each open stretch, since its run spreads both ways: if 3, 4, 5 and
                // 8 are open, only 3 and 8 are pushed.
                if (IsOpen(at) && (at == first || !IsOpen(at - 1)))
                {
                    _seeds.Push(at);
                }
            }
        }
    }
}
