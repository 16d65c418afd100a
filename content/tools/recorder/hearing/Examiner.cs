using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using Zerin.Engine;

namespace ContentPack.Recorder.Hearing;

/// <summary>Listens whether each word of a line can be heard.</summary>
internal sealed class Examiner(Listener listener)
{
    /// <summary>A worse word has to be recorded again.</summary>
    public const double Clear = -3.4;

    /// <summary>The same for a sound that stands alone.</summary>
    private const double ClearSound = -1.5;

    /// <summary>What is lost where it is heard as a sound that speakers don't tell from it: the "u" of sun as the "o" of fox.</summary>
    private const double AlsoRight = 0.5;

    /// <summary>How surely a consonant may be heard beside a vowel: more, and the "ee" of "tree" is a "ree".</summary>
    private const double MostBeside = 0.2;

    /// <summary>Nobody says them clearly inside a sentence.</summary>
    private static readonly HashSet<string> Swallowed = ["do", "don't", "does", "in", "on", "have", "has", "want", "this", "then"];

    private readonly Dictionary<string, int> _numbers = listener.Sounds.Index().ToDictionary(static sound => sound.Item, static sound => sound.Index);

    /// <returns>A mark for each word that has to be clear.</returns>
    public IReadOnlyList<HeardWord> Examine(string text, SoundedText sounded, ReadOnlySpan<float> samples, IReadOnlyList<double> moments)
    {
        var words = SpokenWord.WordsOf(text).ToArray();
        var heard = new List<HeardWord>();
        for (var first = 0; first < words.Length;)
        {
            var end = EndOfPart(first, moments, samples.Length / (double)SoundFile.Rate);
            var part = samples[SampleAt(moments[first])..(end < words.Length ? SampleAt(moments[end]) : samples.Length)];
            var sounds = Enumerable.Range(first, end - first).Select(word => NumbersOf(PartOf(sounded, word))).ToArray();
            foreach (var (word, mark) in Compare(listener.Hear(part), sounds).Index())
            {
                var isDrawnOut = word > 0 && IsDrawnOut(sounds[word - 1], sounds[word]);
                if (words.Length == 1 || (IsClear(words[first + word], sounded, first + word) && !isDrawnOut))
                {
                    heard.Add(new HeardWord(words[first + word], mark));
                }
            }

            first = end;
        }

        return heard;
    }

    /// <summary>How much more a sound without a word is heard as itself than as any other one. Below 0 another is heard, or one more.</summary>
    public double LeadOf(string signs, ReadOnlySpan<float> samples)
    {
        var (steps, own) = (listener.Hear(samples), NumbersOf(signs));
        var others = Enumerable.Range(1, listener.Sounds.Count - 1).Where(number => !own.Any(names => names.Contains(number)));
        var itself = Compare(steps, [[.. own.Select(static names => names[..1])]]).First();
        var mark = Math.Max(itself, Compare(steps, [own]).First() - AlsoRight);
        var nearest = others.Max(other => Compare(steps, [[[other]]]).First());
        var lead = mark - Math.Max(nearest, ClearSound);
        // A consonant that is over soon costs a vowel next to nothing, since silence would be as likely there.
        var beside = Pronunciation.SyllablesOf(signs) == 0 ? 0 : Math.Exp(others.Where(IsConsonant).Max(other => steps.Max(step => step[other])));
        return beside > MostBeside ? Math.Min(lead, MostBeside - beside) : lead;
    }

    private static int SampleAt(double moment) => Math.Max(0, (int)((moment - 0.03) * SoundFile.Rate));

    private static int EndOfPart(int first, IReadOnlyList<double> moments, double length)
    {
        if (length - moments[first] < Listener.LongestSeconds)
        {
            return moments.Count;
        }

        // After the longest pause, most likely.
        var later = Enumerable.Range(first + 1, moments.Count - first - 1);
        var last = later.TakeWhile(word => moments[word] - moments[first] < Listener.LongestSeconds).LastOrDefault(first + 1);
        return Enumerable.Range(first + 1, last - first).MaxBy(word => (moments[word] - moments[word - 1]) + (0.1 * (word - first)));
    }

    private static bool IsClear(string word, SoundedText sounded, int number) =>
        PartOf(sounded, number).Contains('ˈ') && !Swallowed.Contains(word.Trim('"', '.', ',', '!', '?').ToLowerInvariant());

    /// <summary>In "my eye" the second word is the end of the first, held longer.</summary>
    private static bool IsDrawnOut(int[][] before, int[][] word) => word.Length == 1 && before is [.., var last] && last.SequenceEqual(word[0]);

    private static string PartOf(SoundedText sounded, int word) =>
        sounded.Sounds[sounded.Words[word]..(word + 1 < sounded.Words.Count ? sounded.Words[word + 1] : sounded.Sounds.Length)];

    private bool IsConsonant(int number) => !"AEIOU".Contains(listener.Sounds[number][0]);

    private int[][] NumbersOf(string signs) => [.. SoundsOfSpeech.Of(signs).Select(names => names.Select(name => _numbers[name]).ToArray())];

    /// <summary>
    /// Spreads the sounds over the steps in the likeliest way, with silence where it fits, and tells for each word how much
    /// likelier anything else would have been.
    /// </summary>
    private static IEnumerable<double> Compare(float[][] steps, int[][][] words)
    {
        var sounds = words.SelectMany(static (word, number) => word.Select(sound => (Sound: sound, Word: number))).ToArray();
        var states = (2 * sounds.Length) + 1;
        var from = new int[steps.Length, states];
        var now = Enumerable.Repeat(double.NegativeInfinity, states).ToArray();
        now[0] = 0;
        for (var step = 0; step < steps.Length; step++)
        {
            var then = now.ToArray();
            for (var state = 0; state < states; state++)
            {
                var best = state;
                if (state > 0 && then[state - 1] > then[best])
                {
                    best = state - 1;
                }

                // From sound to sound without silence, unless it is the same one twice.
                if (state > 2 && state % 2 == 1 && then[state - 2] > then[best] && !sounds[state / 2].Sound.SequenceEqual(sounds[(state / 2) - 1].Sound))
                {
                    best = state - 2;
                }

                from[step, state] = best;
                now[state] = then[best] + Likely(step, state);
            }
        }

        var lost = new double[words.Length];
        var reached = states > 1 && now[states - 2] > now[states - 1] ? states - 2 : states - 1;
        for (var step = steps.Length - 1; step >= 0; step--)
        {
            var word = sounds[Math.Clamp((reached - 1) / 2, 0, sounds.Length - 1)].Word;
            lost[word] += Likely(step, reached) - steps[step].Max();
            reached = from[step, reached];
        }

        return lost.Zip(words, static (loss, word) => loss / Math.Max(1, word.Length));

        double Likely(int step, int state) => state % 2 == 0 ? steps[step][0] : sounds[state / 2].Sound.Max(sound => steps[step][sound]);
    }
}
