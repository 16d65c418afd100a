/*
 * Prints how long it takes from the start of the process, runtime included, until one ball has
 * been stepped and drawn, and how much memory is in use by then.
 */
using System.Diagnostics;

namespace Zerin.Engine.Bench;

/// <summary>From the start of the process to the first picture in the window.</summary>
internal static class StartBench
{
    public static void Run()
    {
        using var process = Process.GetCurrentProcess();
        using var bench = new Bench();
        var ball = Sprite.Draw(100, 100, static pen => pen.Fill(Outline.Circle(new(50, 50), 48), Colour.Hex("#FF7466")));
        bench.Show(new Node("Ball", new SpriteRenderer { Sprite = ball }));
        bench.Game.Step();
        bench.Game.Draw();
        // Taken straight after Draw, before the text is put together. StartTime is local time, as
        // Now is, so the two can be subtracted.
        var past = DateTime.Now - process.StartTime;
        Console.WriteLine(FormattableString.Invariant(
            $"First picture after {past.TotalMilliseconds:0} ms, with {process.WorkingSet64 / 1024 / 1024} MB"));
    }
}
