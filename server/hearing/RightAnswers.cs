using System.Text.RegularExpressions;

namespace Kivo.Hearing;

/// <summary>
/// All that would be right. Where one answer stands in another, as "ball" in "I have a ball", each other word may stand there, too:
/// who has a dog says so. So there are thousands, and only those that come near are worth a closer look.
/// </summary>
internal sealed partial class RightAnswers
{
    private const string Gap = "_";
    private const int MostWords = 12;
    private const int MostSentences = 12;
    private const int MostWordsInSentences = 24;
    private const int MostWays = 24;
    private const int MostThatDiffer = 95;

    private readonly Pronunciations _known;
    private readonly bool _isUnclear;
    private readonly (string Answer, Pronunciations.Word Word)[] _words;
    private readonly List<(string Sentence, string Key)> _sentences = [];
    private readonly HashSet<string> _open = [];
    private readonly string? _shown;

    public RightAnswers(IEnumerable<string> answers, Pronunciations known, bool isUnclear)
    {
        (_known, _isUnclear) = (known, isUnclear);
        var all = answers.Select(Pronunciations.Plain).Distinct().ToArray();
        _words = [.. all.Select(answer => (answer, known.Find(answer)!)).Where(static answer => answer.Item2 is not null)];
        _shown = _words.Select(static word => word.Answer).FirstOrDefault(word => Names(all[0], word));
        var places = all.Index().ToDictionary(static answer => answer.Item, static answer => answer.Index);
        foreach (var sentence in all.Except(_words.Select(static word => word.Answer)))
        {
            // The word that matters is an answer by itself. Where none is, the first answer tells.
            var key = PartsOf(sentence).Where(places.ContainsKey).MinBy(part => places[part]);
            var open = key is null ? sentence : Regex.Replace(sentence, $@"\b{key}\b", Gap);
            if (Opening().IsMatch(open))
            {
                continue;
            }

            _sentences.Add((sentence, key ?? all[0]));
            var form = Determiner().Replace(open, "");
            if (key is not null && form != Gap && !Opening().IsMatch(form))
            {
                _open.Add(form);
                _open.Add(form.Replace("i see ", "i can see ", StringComparison.Ordinal));
            }
        }
    }

    /// <summary>The course's other words, in the same sentences.</summary>
    private RightAnswers(RightAnswers right)
    {
        _known = right._known;
        _words = [.. _known.AllBut(right._words.Select(static answer => answer.Word))];
        _open = right._open;
        _sentences = [.. _open.Select(static sentence => sentence.Replace(Gap, "", StringComparison.Ordinal)).Select(static begun => (begun, begun))];
    }

    /// <summary>Among so many, one always resembles what was said, as "turtle" does "purple".</summary>
    public bool AreMany => _words.Length > MostThatDiffer;

    /// <summary>Whether it names what the picture shows, as the first answer does. Most children say that, however many others are right.</summary>
    public bool IsShown(string answer) => _shown is not null && Names(answer, _shown);

    /// <summary>All that may have been said instead. None where it hardly matters, or nearly every word is right.</summary>
    public RightAnswers? Others => field ??= (AreMany || _isUnclear) && _words.Length < _known.Count / 2 ? new(this) : null;

    /// <summary>Those that are judged by themselves.</summary>
    public IEnumerable<(string Answer, Pronunciations.Word Word)> WordsNear(Reading heard) => _words.Length <= MostWords ? _words : _words
        .OrderBy(answer => Enumerable.Range(1, Pronunciations.MostTimes).Min(times => _known.WaysToSay(answer.Word, times).Min(heard.ErrorsOf)))
        .Take(MostWords);

    /// <summary>With the word that matters most in each.</summary>
    public IEnumerable<(string Sentence, string Key)> SentencesNear(Reading heard)
    {
        var words = _words.OrderBy(answer => answer.Word.Right.Min(way => (2 * heard.ErrorsWithin(way)) - way.Length)).Take(MostWordsInSentences);
        return _sentences.Concat(words.SelectMany(answer => SentencesWith(answer.Answer)))
            .Distinct()
            .Select(answer => (Answer: answer, Way: _known.WaysToSay(answer.Sentence, answer.Key).FirstOrDefault().Way))
            .Where(static said => said.Way is not null)
            .OrderBy(said => heard.ErrorsOf(said.Way))
            .Take(MostSentences)
            .Select(static said => said.Answer);
    }

    /// <summary>"I want to be ..." begins right answers, and sounds as if there were a bee in it.</summary>
    public bool IsOfSentence(string answer)
    {
        var parts = _open.SelectMany(static sentence => sentence.Split(' ')).Distinct();
        return _known.Find(answer) is { } word && parts.Any(part => _known.Find(part)?.SoundsLike(word) == true);
    }

    /// <summary>By themselves and in sentences.</summary>
    public IEnumerable<int[]> WaysNear(Reading heard) => _words.SelectMany(answer => _known.WaysToSay(answer.Word, times: 1))
        .Concat(SentencesNear(heard).SelectMany(said => _known.WaysToSay(said.Sentence, said.Key)).Select(static said => said.Way))
        .OrderBy(heard.ErrorsOf)
        .Take(MostWays);

    private IEnumerable<(string Sentence, string Key)> SentencesWith(string word) => _open
        .SelectMany(sentence => new[] { word, $"a {word}", $"an {word}" }.Select(named => (sentence.Replace(Gap, named, StringComparison.Ordinal), word)));

    private static bool Names(string answer, string word) => $" {answer} ".Contains($" {word} ", StringComparison.Ordinal);

    /// <summary>All that stands together in a sentence, but not the whole.</summary>
    private static IEnumerable<string> PartsOf(string sentence)
    {
        var words = sentence.Split(' ');
        return Enumerable.Range(0, words.Length)
            .SelectMany(from => Enumerable.Range(1, words.Length - from).Select(length => string.Join(' ', words, from, length)))
            .Where(part => part != sentence);
    }

    /// <summary>Each word is judged with it already, and more strictly.</summary>
    [GeneratedRegex($"^it's (an? )?{Gap}$")]
    private static partial Regex Opening();

    /// <summary>"My coat" stays: where it is right, "my hat" is, too.</summary>
    [GeneratedRegex($@"\b(an?|the|(?<!^)(my|some)) (?={Gap})")]
    private static partial Regex Determiner();
}
