using Microsoft.ML.OnnxRuntime;

namespace Kivo.Hearing;

/// <summary>
/// Turns a recording into the sounds of English. How loud it is and how much silence lies around the words doesn't matter.
/// </summary>
public sealed class SoundModel : IDisposable
{
    public const int Rate = 16000;

    /// <summary>Samples in each of its steps: 20 ms.</summary>
    public const int StepLength = Rate / 50;

    /// <summary>It hears some silence of its own before the recording.</summary>
    public const int StepsBefore = 10;

    /// <summary>It can't hear more at once.</summary>
    public const double LongestSeconds = 9;

    // Most games have no use for its 25 MB, and it opens in a twentieth of a second.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly string _file;
    private readonly Lock _use = new();
    private readonly Timer _rest;
    private InferenceSession? _session;

    /// <param name="folder">With hearing.onnx and sounds.txt.</param>
    public SoundModel(string folder)
    {
        Sounds = File.ReadAllText(Path.Combine(folder, "sounds.txt")).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        _file = Path.Combine(folder, "hearing.onnx");
        Privacy.Keep();
        _session = Open();
        _rest = new(_ => Close(), null, Patience, Timeout.InfiniteTimeSpan);
    }

    /// <summary>In the order of each step's values. The first stands for no new sound.</summary>
    public IReadOnlyList<string> Sounds { get; }

    /// <returns>For each step of 20 ms the logarithm of each sound's probability.</returns>
    public float[][] Hear(ReadOnlySpan<float> samples)
    {
        var heard = samples[..Math.Min(samples.Length, (int)(LongestSeconds * Rate))].ToArray();
        using var input = OrtValue.CreateTensorValueFromMemory(heard, [1, heard.Length]);
        using var options = new RunOptions();
        lock (_use)
        {
            _session ??= Open();
            _rest.Change(Patience, Timeout.InfiniteTimeSpan);
            using var results = _session.Run(options, ["samples"], [input], ["sounds"]);
            return [.. results[0].GetTensorDataAsSpan<float>().ToArray().Chunk(Sounds.Count)];
        }
    }

    public void Dispose()
    {
        _rest.Dispose();
        Close();
    }

    private InferenceSession Open()
    {
        // A word takes some hundredths of a second on one core; the game needs the others.
        using var options = new SessionOptions
        {
            IntraOpNumThreads = 1,
            InterOpNumThreads = 1,

            // Without these it takes 40 MB less and opens in a third of the time, and a word some thousandths of a second more.
            EnableCpuMemArena = false,
            EnableMemoryPattern = false,
            GraphOptimizationLevel = GraphOptimizationLevel.ORT_DISABLE_ALL,
        };
        return new InferenceSession(_file, options);
    }

    private void Close()
    {
        lock (_use)
        {
            _session?.Dispose();
            _session = null;
        }
    }
}
