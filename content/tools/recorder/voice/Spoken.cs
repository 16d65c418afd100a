namespace ContentPack.Recorder.Voice;

/// <summary>A line as sound, and the second in which each of its words begins.</summary>
internal sealed record Spoken(float[] Samples, IReadOnlyList<double> Moments);
