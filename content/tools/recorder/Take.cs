using ContentPack.Recorder.Hearing;

namespace ContentPack.Recorder;

/// <summary>A line as it was spoken once, and how well it can be understood.</summary>
internal sealed record Take(float[] Samples, IReadOnlyList<double> Moments, IReadOnlyList<HeardWord> Words)
{
    public double Mark { get; } = Words.Select(static word => word.Mark).DefaultIfEmpty(0).Min();
}
