/*
 * Draws a scene in a real window without pause and tells what a frame costs. A caller hands nodes
 * to Show, which registers and loads them as a scene and draws it once, and then calls Measure.
 * That plays for a second unmeasured, then for three seconds with the counters read before and
 * after.
 */
using System.Diagnostics;
using System.Numerics;

namespace Zerin.Engine.Bench;

/// <summary>A game in a real window that is drawn as often as it can.</summary>
internal sealed class Bench : IDisposable
{
    private const double SecondsToWarmUp = 1;
    private const double SecondsToMeasure = 3;
    private const int MostFrames = 10_000_000;

    /// <summary>
    /// Has its full room from the start, because a list that grows while playing would add to the
    /// bytes that are measured.
    /// </summary>
    private readonly List<double> _frames = new(MostFrames);
    private readonly SdlWindow _window = new("Bench", 1280, 720);

    public Bench()
    {
        Game = new Game(new Devices { Window = _window, Seed = 1 });
        _window.Open();
        // Otherwise each frame would wait for the screen, and its time would say little about the
        // game.
        _window.VerticalSync = false;
        Game.Pictures.TakeShapeOf(_window);
    }

    public Game Game { get; }

    public void Show(params Node[] roots)
    {
        var name = Guid.NewGuid().ToString();
        Scene.Register(name, () => roots);
        Scene.Load(name);
        Game.Step();
        Game.Draw();
    }

    /// <summary>Plays as fast as possible.</summary>
    public Figures Measure()
    {
        Play(SecondsToWarmUp);
        // Processor time is that of the whole process, but the bytes are those of this thread
        // alone.
        var (processor, bytes) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
        var frames = Play(SecondsToMeasure);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        // The list is copied because Play clears and fills the same one again. The bytes were read
        // before, so the copy isn't among them.
        return new(
            [.. frames], (Environment.CpuUsage.TotalTime - processor).TotalMilliseconds / frames.Count, (double)bytes / frames.Count);
    }

    public void Dispose() => Game.Dispose();

    private List<double> Play(double seconds)
    {
        _frames.Clear();
        var begun = Stopwatch.StartNew();
        while (begun.Elapsed.TotalSeconds < seconds)
        {
            var frame = Stopwatch.GetTimestamp();
            _window.ReadInput(Game.Input);
            // For a player who has gone away fewer pictures are drawn.
            Game.Input.AddMove(Vector2.Zero);
            Game.Step();
            Game.Draw();
            _frames.Add(Stopwatch.GetElapsedTime(frame).TotalMilliseconds);
        }

        return _frames;
    }
}
