using ContentPack.Recorder.Sound;
using Microsoft.ML.OnnxRuntime;

namespace ContentPack.Recorder.Hearing;

/// <summary>The game's recogniser: tells which sounds of speech it hears, every 20 ms.</summary>
internal sealed class Listener : IDisposable
{
    public const double StepSeconds = 0.02;

    /// <summary>It can't listen longer at once.</summary>
    public const double LongestSeconds = 8.5;

    /// <summary>The model adds it before what it hears.</summary>
    public const double SilenceSeconds = 0.2;

    private const int Rate = 16000;

    private readonly InferenceSession _session;

    public Listener(string folder)
    {
        Sounds = File.ReadAllText(Path.Combine(folder, "sounds.txt")).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        using var options = new SessionOptions { IntraOpNumThreads = 1, InterOpNumThreads = 1 };
        _session = new InferenceSession(Path.Combine(folder, "hearing.onnx"), options);
    }

    /// <summary>In the order of each step's values. The first stands for no new sound.</summary>
    public string[] Sounds { get; }

    /// <returns>For each step the logarithm of each sound's probability.</returns>
    public float[][] Hear(ReadOnlySpan<float> samples)
    {
        var heard = Resampler.Change(samples, SoundFile.Rate, Rate);
        using var input = OrtValue.CreateTensorValueFromMemory(heard, [1, heard.Length]);
        using var options = new RunOptions();
        using var results = _session.Run(options, ["samples"], [input], ["sounds"]);
        return [.. results[0].GetTensorDataAsSpan<float>().ToArray().Chunk(Sounds.Length)];
    }

    public void Dispose() => _session.Dispose();
}
