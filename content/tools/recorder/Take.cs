using ContentPack.Recorder.Hearing;

namespace ContentPack.Recorder;

/// <summary>A line as it was spoken once, and how well it can be understood.</summary>
/// <param name="Clear">From which mark on.</param>
internal sealed record Take(float[] Samples, IReadOnlyList<double> Moments, IReadOnlyList<HeardWord> Words, double Clear = Examiner.Clear)
{
    public double Mark { get; } = Words.Select(static word => word.Mark).DefaultIfEmpty(0).Min();

    public bool IsClear => Mark > Clear;
}
