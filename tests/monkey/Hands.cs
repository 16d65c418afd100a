using System.Diagnostics;

namespace Kivo.Monkey;

/// <summary>Touches the screen and the keyboard, through xdotool.</summary>
internal sealed class Hands(int width, int height, Random random) : IDisposable
{
    private static readonly string[] Keys =
        [.. "abcdefghijklmnopqrstuvwxyz0123456789".Select(static letter => letter.ToString()), "space", "Return", "Escape", "Tab", "Left", "Right", "BackSpace"];

    private readonly Process _tool = Process.Start(new ProcessStartInfo("xdotool", "-") { RedirectStandardInput = true })!; // Never null without a shell.

    /// <summary>Does one thing, and says which.</summary>
    public string DoSomething()
    {
        var (x, y) = Anywhere();
        switch (random.Next(12))
        {
            case < 4:
                Tap(x, y);
                return $"tap {x} {y}";
            case 4:
                Tap(x, y);
                Tap(x, y);
                return $"tap twice {x} {y}";
            case < 11:
                // From where puzzles have their pieces, mostly, or hardly one would ever be finished. As often the other way,
                // or the path would soon be pulled to its end and stay there.
                var (toX, toY) = Anywhere();
                var piecesX = width * 7 / 8;
                (x, toX) = random.Next(5) switch { 0 => (x, toX), 1 or 2 => (x, piecesX), _ => (piecesX, toX) };
                Drag(x, y, toX, toY);
                return $"drag {x} {y} to {toX} {toY}";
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
