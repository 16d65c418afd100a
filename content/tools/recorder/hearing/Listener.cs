using ContentPack.Recorder.Sound;
using Kivo.Hearing;

namespace ContentPack.Recorder.Hearing;

/// <summary>Hears the game's own recordings as the game hears children.</summary>
internal sealed class Listener(string folder) : IDisposable
{
    public const double StepSeconds = 0.02;

    /// <summary>It can't listen longer at once.</summary>
    public const double LongestSeconds = 8.5;

    /// <summary>The model adds it before what it hears.</summary>
    public const double SilenceSeconds = 0.2;

    private readonly SoundModel _model = new(folder);

    /// <summary>In the order of each step's values. The first stands for no new sound.</summary>
    public IReadOnlyList<string> Sounds => _model.Sounds;

    /// <returns>For each step the logarithm of each sound's probability.</returns>
    public float[][] Hear(ReadOnlySpan<float> samples) => _model.Hear(Resampler.Change(samples, SoundFile.Rate, SoundModel.Rate));

    public void Dispose() => _model.Dispose();
}
