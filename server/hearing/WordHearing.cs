namespace Kivo.Hearing;

/// <summary>Listens with the game's own model, on this computer and without keeping anything.</summary>
public sealed class WordHearing : IHearing, IDisposable
{
    private const double MarkOfRight = -2.2;
    private const double MarkOfNearly = -3.2;
    private const double ClearlyBetter = 2;

    // Of words, and of sentences.
    private const int MostHeardClosely = 8;

    private static readonly Lazy<WordHearing> One = new(static () => new WordHearing(UsualFolder));

    private readonly SoundModel _model;
    private readonly Pronunciations _words;

    /// <param name="folder">With the model and its words.</param>
    public WordHearing(string folder)
    {
        _model = new SoundModel(folder);
        _words = new Pronunciations(folder, _model.Sounds);
    }

    /// <summary>One serves everybody in this process.</summary>
    public static WordHearing Usual => One.Value;

    /// <summary>Beside the program.</summary>
    public static string UsualFolder => Path.Combine(AppContext.BaseDirectory, "hearing");

    /// <summary>Whether it can be judged.</summary>
    public bool Knows(string answer) => _words.Find(answer) is not null || _words.WaysToSay(answer, answer).Any();

    public Verdict? Judge(ReadOnlySpan<float> samples, IEnumerable<string> answers)
    {
        var heard = new SoundFit(_model.Hear(samples));
        var all = answers.ToArray();
        return FindLikely(heard, all).Select(answer => _words.Find(answer) is { } word ? JudgeWord(heard, word, answer) : JudgeSentence(heard, answer, Pronunciations.FindKey(answer, all)))
            .OfType<Verdict>()
            .MaxBy(static verdict => (verdict.Grade, verdict.Mark));
    }

    public void Dispose() => _model.Dispose();

    /// <summary>What asks for the child itself may have hundreds of answers. Those that come near are worth a closer look.</summary>
    private IEnumerable<string> FindLikely(SoundFit heard, string[] answers)
    {
        return answers.Length <= 2 * MostHeardClosely ? answers : answers
            .GroupBy(answer => _words.Find(answer) is null)
            .SelectMany(group => group.OrderByDescending(MarkAtFirst).Take(MostHeardClosely));

        double MarkAtFirst(string answer) => heard.Best(_words.Find(answer) is { } word
            ? _words.Openings.Select(opening => (int[])[.. opening, .. word.Right[0]])
            : _words.WaysToSay(answer, answer).Take(1).Select(static way => way.Way)).Mark;
    }

    private Verdict JudgeWord(SoundFit heard, Pronunciations.Word word, string answer)
    {
        var fit = heard.Best(_words.Openings.SelectMany(opening => word.Right.Select(way => (int[])[.. opening, .. way])));
        return new(GradeWord(), fit.Mark, answer);

        Grade GradeWord()
        {
            if (3 * heard.SoundCount < fit.Sounds)
            {
                return Grade.Other;
            }

            if (fit.Mark > MarkOfRight && heard.Best(_words.RivalsOf(word)).Loss < fit.Loss + ClearlyBetter)
            {
                return Grade.Right;
            }

            return fit.Mark > MarkOfNearly || heard.Best(word.Nearly).Mark > MarkOfRight ? Grade.Nearly : Grade.Other;
        }
    }

    private Verdict? JudgeSentence(SoundFit heard, string answer, string key) => _words.WaysToSay(answer, key)
        .Select(way => (Fit: heard.Best([way.Way]), way.Way, way.Key))
        .OrderByDescending(static way => way.Fit.Mark)
        .Take(1)
        .Select(way =>
        {
            var mark = 3 * heard.SoundCount < way.Fit.Sounds ? double.MinValue : Math.Min(way.Fit.Mark, MarkOfKey(way.Way, way.Key));
            return new Verdict(mark > MarkOfRight ? Grade.Right : mark > MarkOfNearly ? Grade.Nearly : Grade.Other, way.Fit.Mark, answer);

            double MarkOfKey(int[] sounds, Range part) => way.Fit.Mark > MarkOfNearly ? heard.MarkOfPart(sounds, part) : way.Fit.Mark;
        })
        .FirstOrDefault();
}
