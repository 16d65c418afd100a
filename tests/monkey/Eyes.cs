using System.Diagnostics;

namespace Kivo.Monkey;

/// <summary>Sees the screen as a child does from afar: which screen it is, and not each blink of a figure on it.</summary>
internal sealed class Eyes
{
    private const int Columns = 64;
    private const int Pixels = Columns * 36;
    private const int PixelSize = 20;
    private const int SmallestDifference = 24;
    private const int SmallestMovement = 8;

    private byte[] _last = Look();

    /// <summary>How long the same screen has been there.</summary>
    public Stopwatch SameFor { get; } = Stopwatch.StartNew();

    public bool SeesNewScreen()
    {
        var now = Look();
        var changed = now.Zip(_last).Count(static pair => Math.Abs(pair.First - pair.Second) > SmallestDifference);
        if (changed < Pixels / 8)
        {
            return false;
        }

        _last = now;
        SameFor.Restart();
        return true;
    }

    /// <summary>The places of the screen that change by themselves.</summary>
    public static (int X, int Y)[] WhatChanges()
    {
        var before = Look();
        Thread.Sleep(300);
        return [.. Look().Zip(before).Index()
            .Where(static pixel => Math.Abs(pixel.Item.First - pixel.Item.Second) > SmallestMovement)
            .Select(static pixel => PlaceOf(pixel.Index))];
    }

    /// <summary>The places in exactly this colour.</summary>
    public static (int X, int Y)[] WhatIs(byte[] colour) =>
        [.. Look("-filter point -resize", "rgb").Chunk(3).Index()
            .Where(pixel => pixel.Item.SequenceEqual(colour))
            .Select(static pixel => PlaceOf(pixel.Index))];

    public static void Keep(string file) => Process.Start("import", ["-silent", "-window", "root", file]).WaitForExit();

    private static (int X, int Y) PlaceOf(int pixel) =>
        ((pixel % Columns * PixelSize) + (PixelSize / 2), (pixel / Columns * PixelSize) + (PixelSize / 2));

    private static byte[] Look(string shrink = "-resize", string colours = "gray")
    {
        using var tool = Process.Start(new ProcessStartInfo("import", $"-silent -window root {shrink} 64x36! -depth 8 {colours}:-") { RedirectStandardOutput = true })!; // Never null without a shell.
        using var picture = new MemoryStream(Pixels);
        tool.StandardOutput.BaseStream.CopyTo(picture);
        return picture.ToArray();
    }
}
