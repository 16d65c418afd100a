using App.Activities.Colouring.Art;
using App.UI.Kit;
using Kivo.Rules;

namespace App.ArtActivities.Scripts;

/// <summary>Fills everything of one colour around the finger, up to the lines.</summary>
public sealed class FillBucket : ArtTool
{
    private const string Splash = OwnEffects.BubblePop;

    // In pixels: an eye is no larger, and the sparkle in it has less room.
    private const int Reach = 64;
    private const int Room = 32;
    private const int Directions = 16;

    private readonly Stack<int> _seeds = new();

    protected override void OnTapDown(Pixel[] pixels, PixelSpace space)
    {
        TextureWriter.CommitAction();
        if (FloodFill(pixels, FindArea(pixels, space), Colour))
        {
            UiSounds.Play(Splash);
        }
    }

    private static bool AreColorsEqual(Pixel first, Pixel second) =>
        first.R == second.R && first.G == second.G && first.B == second.B && AreBytesClose(first.A, second.A);

    private static bool AreBytesClose(byte first, byte second) => Math.Abs(first - second) < TextureWriter.AlphaThreshold;

    /// <summary>Whoever taps a line or an eye means what lies beside it, and wants to see something happen.</summary>
    private PixelSpace FindArea(Pixel[] pixels, PixelSpace tapped)
    {
        for (var distance = 1; IsLine(tapped) && distance <= Reach; distance++)
        {
            for (var i = 0; i < Directions; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Directions);
                var beside = Moved(cos, sin, distance);
                if (!AreColorsEqual(pixels[beside.GetIndexAtPosition()], Colour) && !Enumerable.Range(distance, Room).Any(further => IsLine(Moved(cos, sin, further))))
                {
                    return beside;
                }
            }
        }

        return tapped;

        bool IsLine(PixelSpace at) => TextureWriter.IsApproxBlack(TextureWriter.StartPixels[at.GetIndexAtPosition()]);

        PixelSpace Moved(float x, float y, int distance) => tapped with
        {
            X = Math.Clamp(tapped.X + (int)(x * distance), 0, tapped.Width - 1),
            Y = Math.Clamp(tapped.Y + (int)(y * distance), 0, tapped.Height - 1),
        };
    }

    /// <returns>Whether anything was painted.</returns>
    private bool FloodFill(Pixel[] pixels, PixelSpace space, Pixel replacement)
    {
        var start = space.GetIndexAtPosition();
        var target = pixels[start];
        if (AreColorsEqual(target, replacement) || TextureWriter.IsApproxBlack(TextureWriter.StartPixels[start]))
        {
            return false;
        }

        var (left, bottom, right, top) = (space.X, space.Y, space.X, space.Y);
        _seeds.Push(start);
        while (_seeds.TryPop(out var seed))
        {
            if (!IsOpen(seed))
            {
                continue;
            }

            // A whole piece of the row at once, then what is open above and below it.
            var row = seed / space.Width;
            var (first, last) = (seed, seed);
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
                if (IsOpen(at) && (at == first || !IsOpen(at - 1)))
                {
                    _seeds.Push(at);
                }
            }
        }
    }
}
