using ContentPack.Recorder.Voice;

namespace ContentPack.Recorder.Hearing;

/// <summary>How fast somebody speaks: syllables a second inside of sentences, over many lines.</summary>
internal sealed class Pace
{
    /// <summary>Children who learn the language lose a voice that is faster. The narrator and the quizmaster say what is to be done.</summary>
    private const double Calm = 4.5;

    /// <summary>Friends who chatter: what they say can be missed.</summary>
    private static readonly Dictionary<string, double> Lively = new() { ["kivo"] = 5.6, ["gus"] = 5.6 };

    private int _syllables;
    private double _seconds;

    public double SyllablesASecond => _syllables / Math.Max(_seconds, 0.001);

    /// <summary>The most syllables a second that somebody of the cast may say.</summary>
    public static double FastestOf(string speaker) => Lively.GetValueOrDefault(speaker, Calm);

    /// <param name="words">As they are written.</param>
    /// <param name="moments">The second in which each begins.</param>
    public void Add(IReadOnlyList<string> words, SoundedText sounded, IReadOnlyList<double> moments)
    {
        for (var word = 0; word + 1 < moments.Count; word++)
        {
            // After a stop the next word waits.
            if (char.IsLetterOrDigit(words[word][^1]))
            {
                _syllables += Pronunciation.SyllablesOf(sounded.Sounds[sounded.Words[word]..sounded.Words[word + 1]]);
                _seconds += moments[word + 1] - moments[word];
            }
        }
    }
}
