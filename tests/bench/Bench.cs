using System.Diagnostics;

namespace Zerin.Engine.Bench;

/// <summary>A game in a real window that is drawn as often as it can.</summary>
internal sealed class Bench : IDisposable
{
    private const double SecondsToWarmUp = 1;
    private const double SecondsToMeasure = 3;

    private readonly SdlWindow _window = new("Bench", 1280, 720);

    public Bench()
    {
        Game = new Game(new Devices { Window = _window, Seed = 1 });
        _window.Open();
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

    /// <summary>Plays as fast as possible and gives the milliseconds of each frame, sorted.</summary>
    public double[] MeasureFrames()
    {
        Play(SecondsToWarmUp);
        var frames = Play(SecondsToMeasure);
        frames.Sort();
        return [.. frames];
    }

    public void Dispose() => Game.Dispose();

    private List<double> Play(double seconds)
    {
        var frames = new List<double>(10000);
        var begun = Stopwatch.StartNew();
        while (begun.Elapsed.TotalSeconds < seconds)
        {
            var frame = Stopwatch.GetTimestamp();
            _window.ReadInput(Game.Input);
            Game.Step();
            Game.Draw();
            frames.Add(Stopwatch.GetElapsedTime(frame).TotalMilliseconds);
        }

        return frames;
    }
}
