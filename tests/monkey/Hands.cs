using System.Diagnostics;

namespace Kivo.Monkey;

/// <summary>Touches the screen and the keyboard, through xdotool.</summary>
internal sealed class Hands(int width, int height, Random random) : IDisposable
{
    private static readonly string[] Keys =
        [.. "abcdefghijklmnopqrstuvwxyz0123456789".Select(static letter => letter.ToString()), "space", "Return", "Escape", "Tab", "Left", "Right", "BackSpace"];

    /// <summary>In places of <see cref="Eyes.WhatChanges"/>.</summary>
    private const int LargestPiece = 150;

    private readonly Process _tool = Process.Start(new ProcessStartInfo("xdotool", "-") { RedirectStandardInput = true })!; // Never null without a shell.

    /// <summary>Does one thing, and says which.</summary>
    public string DoSomething()
    {
        var (x, y) = Anywhere();
        switch (random.Next(14))
        {
            case < 4:
                Tap(x, y);
                return $"tap {x} {y}";
            case 4:
                Tap(x, y);
                Tap(x, y);
                return $"tap twice {x} {y}";
            case < 8:
                var (toX, toY) = Anywhere();
                Drag(x, y, toX, toY);
                return $"drag {x} {y} to {toX} {toY}";
            case < 10:
                return TapWhatMoves();
            case < 13:
                return PutPieceWhereItShines();
            default:
                var key = Keys[random.Next(Keys.Length)];
                Say($"key {key}");
                return $"key {key}";
        }
    }

    /// <summary>One row of taps, closer to each other than the smallest button.</summary>
    public void TapRow(int y)
    {
        for (var x = 20; x < width; x += 40)
        {
            Tap(x, y);
        }
    }

    public void Dispose()
    {
        _tool.StandardInput.Close();
        _tool.WaitForExit(TimeSpan.FromSeconds(5));
        _tool.Dispose();
    }

    /// <summary>What wants to be tapped breathes.</summary>
    private string TapWhatMoves()
    {
        var places = Eyes.WhatChanges();
        var (x, y) = places.Length == 0 ? Anywhere() : places[random.Next(places.Length)];
        Tap(x, y);
        return $"tap what moves {x} {y}";
    }

    /// <summary>A piece in hand lights up its place. Without this hardly a puzzle would ever be finished.</summary>
    private string PutPieceWhereItShines()
    {
        var (x, y) = (width * 7 / 8, random.Next(height));
        var places = Eyes.WhatChanges(() => Say($"mousemove {x} {y} mousedown 1 sleep 0.03 mousemove {x - 30} {y} sleep 0.03 mousemove {x - 60} {y}"))
            .Where(place => place.X < width * 2 / 3).ToArray();
        var (toX, toY) = places.Length switch
        {
            0 => Anywhere(),
            > LargestPiece => (x, y), // It was the path that moved: put it back.
            _ => ((int)places.Average(static place => place.X), (int)places.Average(static place => place.Y)),
        };
        Say($"mousemove {toX} {toY} sleep 0.05 mouseup 1");
        return $"piece from {x} {y} to {toX} {toY}";
    }

    private (int X, int Y) Anywhere() => (random.Next(width), random.Next(height));

    private void Tap(int x, int y) => Say($"mousemove {x} {y} mousedown 1 sleep 0.03 mouseup 1");

    private void Drag(int x, int y, int toX, int toY)
    {
        Say($"mousemove {x} {y} mousedown 1");
        for (var i = 1; i <= 8; i++)
        {
            Say($"mousemove {x + ((toX - x) * i / 8)} {y + ((toY - y) * i / 8)} sleep 0.02");
        }

        Say("mouseup 1");
    }

    private void Say(string words)
    {
        _tool.StandardInput.WriteLine(words);
        _tool.StandardInput.Flush();
    }
}
