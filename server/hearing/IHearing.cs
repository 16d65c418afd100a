namespace Kivo.Hearing;

/// <summary>Tells whether a child has said what it was asked for. It judges the words, not the accent.</summary>
public interface IHearing
{
    /// <param name="samples">One channel with <see cref="SoundModel.Rate"/> samples a second, from -1 to 1.</param>
    /// <param name="answers">All that would be right: "cow", "it's a cow". The first one names what the picture shows.</param>
    /// <returns>The best of all answers; null where nobody knows how any of them sounds.</returns>
    Verdict? Judge(ReadOnlySpan<float> samples, IEnumerable<string> answers);
}
