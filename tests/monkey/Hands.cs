using System.Diagnostics;

namespace Kivo.Monkey;

/// <summary>Touches the screen and the keyboard, through xdotool.</summary>
internal sealed class Hands(int width, int height, Random random) : IDisposable
{
    private static readonly string[] Keys =
        [.. "abcdefghijklmnopqrstuvwxyz0123456789".Select(static letter => letter.ToString()), "space", "Return", "Escape", "Tab", "Left", "Right", "BackSpace"];

    /// <summary>The buttons that lead on.</summary>
    private static readonly byte[] Green = [0x2C, 0xC4, 0x6B];

    /// <summary>The next place on the path, the chests and the portal. Without these colours hardly a child would ever get far.</summary>
    private static readonly byte[] Gold = [0xFF, 0xC9, 0x3C];

    private readonly Process _tool = Process.Start(new ProcessStartInfo("xdotool", "-") { RedirectStandardInput = true })!; // Never null without a shell.

    /// <summary>Does one thing, and says which.</summary>
    public string DoSomething()
    {
        var (x, y) = Anywhere();
        switch (random.Next(18))
        {
            case < 4:
                Tap(x, y);
                return $"tap {x} {y}";
            case 4:
                Tap(x, y);
                Tap(x, y);
                return $"tap twice {x} {y}";
            case < 7:
                var (toX, toY) = Anywhere();
                Drag(x, y, toX, toY);
                return $"drag {x} {y} to {toX} {toY}";
            case < 9:
                return TapOneOf("what moves", Eyes.WhatChanges());
            case < 12:
                return TapOneOf("what is green", Eyes.WhatIs(Green));
            case < 14:
                return TapOneOf("what is golden", Eyes.WhatIs(Gold));
            case < 17:
                return PutPieces();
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

    private string TapOneOf(string which, (int X, int Y)[] places)
    {
        var (x, y) = places.Length == 0 ? Anywhere() : places[random.Next(places.Length)];
        Tap(x, y);
        return $"tap {which} {x} {y}";
    }

    /// <summary>Whoever likes a puzzle goes on with it. A piece finds its place from half a board away.</summary>
    private string PutPieces()
    {
        var count = random.Next(1, 9);
        for (var i = 0; i < count; i++)
        {
            Drag(width * 7 / 8, random.Next(height / 2), random.Next(width / 4, width * 5 / 8), random.Next(height / 4, height * 3 / 4));
            Thread.Sleep(500);
        }

        return $"put {count} pieces";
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
