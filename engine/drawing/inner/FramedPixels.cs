using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// A picture from a file just as plain memory draws it: its colours in that order, multiplied with their alpha, and its outermost
/// pixels repeated around it. So a large one is its own print, and a small one is copied onto a sheet in no time.
/// </summary>
internal sealed unsafe class FramedPixels : IDisposable
{
    /// <summary>A turned picture shows one pixel beyond its border, which fades into the transparent one behind it.</summary>
    public const int Edge = 2;

    // Fresh memory takes longer to get than a picture to unpack, and a book that turns a page needs as much as it gives back.
    private const int MostSpare = 4;

    private static readonly ConcurrentStack<(SKSizeI Size, nint Memory)> Spare = new();

    private readonly SKBitmap _all = new();

    public FramedPixels(int width, int height, bool isOpaque)
    {
        var all = new SKImageInfo(width + (2 * Edge), height + (2 * Edge), MemorySurface.Colours, SKAlphaType.Premul);
        _all.InstallPixels(all, Take(all), all.RowBytes, (memory, _) => GiveBack(all.Size, memory));
        var picture = new SKImageInfo(width, height, MemorySurface.Colours, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        Picture.InstallPixels(picture, _all.GetAddress(Edge, Edge), _all.RowBytes);
    }

    /// <summary>Without the frame.</summary>
    public SKBitmap Picture { get; } = new();

    public static void RepeatBorder(SKBitmap all)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(all.GetPixelSpan());
        var (width, first, last) = (all.Width, Edge, all.Height - Edge - 1);
        for (var y = first; y <= last; y++)
        {
            var row = pixels.Slice(y * width, width);
            (row[Edge - 1], row[^Edge]) = (row[Edge], row[^(Edge + 1)]);
        }

        pixels.Slice(first * width, width).CopyTo(pixels[((first - 1) * width)..]);
        pixels.Slice(last * width, width).CopyTo(pixels[((last + 1) * width)..]);
    }

    /// <summary>The next scene needs others.</summary>
    public static void FreeSpare()
    {
        while (Spare.TryPop(out var spare))
        {
            NativeMemory.Free((void*)spare.Memory);
        }
    }

    public void RepeatBorder() => RepeatBorder(_all);

    /// <summary>All of it with the frame. The memory stays until both have gone.</summary>
    public SKBitmap Share()
    {
        var shared = new SKBitmap();
        _all.ExtractSubset(shared, SKRectI.Create(_all.Width, _all.Height));
        return shared;
    }

    public void Dispose()
    {
        Picture.Dispose();
        _all.Dispose();
    }

    /// <summary>What lay there before had the same frame, whose outermost pixels are empty.</summary>
    private static nint Take(SKImageInfo all)
    {
        while (IsWorthKeeping(all.Size) && Spare.TryPop(out var spare))
        {
            if (spare.Size == all.Size)
            {
                return spare.Memory;
            }

            NativeMemory.Free((void*)spare.Memory);
        }

        return (nint)NativeMemory.AllocZeroed((nuint)all.BytesSize);
    }

    private static bool IsWorthKeeping(SKSizeI size) => SheetRack.IsLarge(size.Width, size.Height);

    private static void GiveBack(SKSizeI size, nint memory)
    {
        if (IsWorthKeeping(size) && Spare.Count < MostSpare)
        {
            Spare.Push((size, memory));
        }
        else
        {
            NativeMemory.Free((void*)memory);
        }
    }
}
