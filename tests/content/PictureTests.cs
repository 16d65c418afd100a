/*
 * Draws the picture of each distinct picture name in the course and measures how much of it melts
 * into a card. LostOn fills outwards from a corner through pixels that look like the card, and the
 * visible pixels it reaches count as lost. The worst card decides, and words that lose more than
 * MostToLose are listed in the failure.
 */
using System.Collections.Concurrent;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class PictureTests(MadePack pack)
{
    private const float MostToLose = 0.3f;
    private const int Alike = 30;

    // White, and the tints that cards have by turns.
    private static readonly SKColor[] Cards = [.. new[] { "#FFFFFF", "#BDE7FB", "#FFD3DF", "#D9F3C9", "#FFE2C6", "#FAD6EE", "#DDF6E4" }.Select(SKColor.Parse)];

    [Fact]
    public void No_word_vanishes_on_its_card()
    {
        var pale = new ConcurrentBag<string>();
        Parallel.ForEach(pack.Course.AllWords.DistinctBy(static word => word.Picture), word =>
        {
            using var picture = SKBitmap.Decode(Raster.Draw(pack.Course.Sources.Emoji.DrawingOf(word.Picture, "", word.Id), EmojiSet.Size, EmojiSet.Size, 1));
            if (Cards.Max(card => LostOn(card, picture)) is > MostToLose and var lost)
            {
                pale.Add($"{word.Text}: {lost:P0}");
            }
        });
        Assert.Empty(pale);
    }

    /// <summary>How much of it looks like the card around it. What has a line around itself stays.</summary>
    private static float LostOn(SKColor card, SKBitmap picture)
    {
        var (width, pixels) = (picture.Width, picture.Pixels);
        var isCard = new bool[pixels.Length];
        var next = new Stack<int>([0]); // Nothing is drawn in the corner.
        while (next.TryPop(out var i))
        {
            if (!isCard[i] && IsLike(pixels[i], card))
            {
                // A pixel can be on the stack several times. The mark lets it spread only once,
                // and so the loop ends.
                isCard[i] = true;
                foreach (var neighbour in new[] { i - 1, i + 1, i - width, i + width }.Where(place => place >= 0 && place < pixels.Length))
                {
                    next.Push(neighbour);
                }
            }
        }

        return pixels.Where((pixel, i) => isCard[i] && IsSeen(pixel)).Count() / (float)pixels.Count(IsSeen);
    }

    private static bool IsSeen(SKColor pixel) => pixel.Alpha > 127;

    /// <summary>
    /// The largest difference of a channel counts, weakened by transparency: 50 at alpha 128 gives
    /// 25 and is alike, 50 at alpha 255 stays 50 and is not. A fully clear pixel is like any card.
    /// </summary>
    private static bool IsLike(SKColor pixel, SKColor card) =>
        new[] { pixel.Red - card.Red, pixel.Green - card.Green, pixel.Blue - card.Blue }.Max(Math.Abs) * pixel.Alpha / 255 < Alike;
}
