namespace Kivo.Hearing;

/// <summary>Listens with the game's own model, on this computer and without keeping anything.</summary>
public sealed class WordHearing : IHearing, IDisposable
{
    private const double MarkOfRight = -2.2;
    private const double MarkOfNearly = -3.2;
    private const double ClearlyBetter = 2;
    private const double MuchBetter = 9;

    // With 9, each fifth word that sounds like the one on the picture passes for it; with 6 each seventh, for 2 of 100 right ones.
    private const double BetterThanShown = 6;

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
        var near = NearVoice.In(samples);
        var steps = _model.Hear(near);
        var heard = new SoundFit(steps, Loudness.FindQuiet(near, steps.Length));
        var right = new RightAnswers(answers, _words, isUnclear: near != samples || heard.IsVague);
        var whole = Judge(heard, right);
        if (whole is null or { Grade: Grade.Right })
        {
            return whole;
        }

        // "Say it!" says somebody beside the child, or it corrects itself: "Cat. No, cow!"
        var parts = heard.Parts().Select(part => Judge(part, right));
        return parts.FirstOrDefault(part => part is { Grade: Grade.Right } && !right.IsOfSentence(part.Answer)) ?? whole;
    }

    public void Dispose() => _model.Dispose();

    private Verdict? Judge(SoundFit heard, RightAnswers right)
    {
        var openings = _words.LongOpeningsNear(heard.Reading);
        var bestOther = right.Others?.WaysNear(heard.Reading).Max(way => heard.Best([way]).Loss) ?? double.MinValue;
        var verdicts = new List<Verdict?>();
        foreach (var (answer, word) in right.WordsNear(heard.Reading))
        {
            verdicts.Add(JudgeWord(heard, word, answer, LeastLossOf(answer)));
            verdicts.Add(JudgeSentence(heard, answer, Pronunciations.WaysToSay(openings, word), LeastLossOf(answer)));
        }

        foreach (var (sentence, key) in right.SentencesNear(heard.Reading))
        {
            verdicts.Add(JudgeSentence(heard, sentence, _words.WaysToSay(sentence, key), LeastLossOf(sentence)));
        }

        // Where none fits, the first one tells how far off it was.
        return verdicts.OfType<Verdict>().MaxBy(static verdict => (verdict.Grade, verdict.Grade == Grade.Other ? 0 : verdict.Mark));

        // Of many answers one always fits somewhat, and with talk around it or in laughter each one may. So none of the course's other
        // words may fit so much better.
        double LeastLossOf(string answer)
        {
            if (heard.IsVague)
            {
                return bestOther - ClearlyBetter;
            }

            if (!right.AreMany)
            {
                return bestOther - MuchBetter;
            }

            return bestOther - (right.IsShown(answer) ? BetterThanShown : ClearlyBetter);
        }
    }

    private Verdict JudgeWord(SoundFit heard, Pronunciations.Word word, string answer, double leastLoss)
    {
        var best = JudgeWord(heard, word, answer, leastLoss, times: 1);
        for (var times = 2; times <= Pronunciations.MostTimes && best.Grade != Grade.Right; times++)
        {
            var again = JudgeWord(heard, word, answer, leastLoss, times);
            best = again.Grade > best.Grade ? again : best;
        }

        return best;
    }

    private Verdict JudgeWord(SoundFit heard, Pronunciations.Word word, string answer, double leastLoss, int times)
    {
        var (fit, opening) = _words.Openings.Select(opening => (Fit: heard.Best(word.Right, opening, times), opening)).MaxBy(static said => said.Fit.Mark);
        return new(GradeWord(), fit.Mark, answer);

        Grade GradeWord()
        {
            if (3 * heard.Reading.Count < fit.Sounds)
            {
                return Grade.Other;
            }

            if (fit.Mark > MarkOfRight && fit.Loss > leastLoss && heard.Best(_words.RivalsOf(word), times: times).Loss < fit.Loss + ClearlyBetter)
            {
                return Grade.Right;
            }

            // "Um" is nearly "sun", and would make up for half of another word after it.
            if (heard.Best(_words.Hesitations).Loss > fit.Loss + ClearlyBetter)
            {
                return Grade.Other;
            }

            return fit.Mark > MarkOfNearly || heard.Best(word.Nearly, opening, times).Mark > MarkOfRight ? Grade.Nearly : Grade.Other;
        }
    }

    /// <returns>Null where there is no way to say it.</returns>
    private static Verdict? JudgeSentence(SoundFit heard, string answer, IEnumerable<(int[] Way, Range Key)> ways, double leastLoss)
    {
        var (fit, way, key) = ways.Select(way => (Fit: heard.Best([way.Way]), way.Way, way.Key)).DefaultIfEmpty().MaxBy(static said => said.Fit.Mark);
        return way is null ? null : new(GradeSentence(), fit.Mark, answer);

        Grade GradeSentence()
        {
            if (3 * heard.Reading.Count < fit.Sounds || fit.Mark <= MarkOfNearly)
            {
                return Grade.Other;
            }

            var mark = heard.MarkOfPart(way, key);
            if (mark > MarkOfRight && fit.Mark > MarkOfRight && fit.Loss > leastLoss)
            {
                return Grade.Right;
            }

            return mark > MarkOfNearly ? Grade.Nearly : Grade.Other;
        }
    }
}
