using ContentPack.Lessons;
using Kivo.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>
/// Whoever learned a word meets it again in five later worlds, if there are as many, and is asked for it in three, first after
/// five at most, and never forgotten later. A small world counts as a part of the one before.
/// </summary>
public sealed class WordsComeBack : IRule
{
    // Where a child has to know the word that stands there: it finds, says or builds it, or paints with it.
    private static readonly string[] Questions = ["correct_word", "correct_words", "words", "target", "colors"];

    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        if (pack.Contents.Values.Contains(null))
        {
            yield break; // What can't be read is named itself, and may have the words.
        }

        var turn = 0;
        var worlds = pack.Units.GroupBy(unit => turn += Returns.AreExpectedIn(unit.SelectTokens("lessons[*].activities[*]").Count()) ? 1 : 0)
            .Select(turn => turn.SelectMany(static unit => unit.SelectTokens("lessons[*].activities[*]")).Select(static number => (int)number).Where(pack.Contents.ContainsKey).ToArray())
            .Select(numbers => (
                Seen: numbers.SelectMany(number => NamedAssets.Of(pack.Contents[number]!)).Select(static asset => asset.Address).ToHashSet(), // None is null, see above.
                Asked: numbers.SelectMany(number => WordsAskedIn(pack.Activities[number])).ToHashSet()))
            .ToArray();
        foreach (var question in pack.Read("questions.json").SelectTokens("round.phases[*].correct_word"))
        {
            var (word, picture) = ($"{question["text"]}", $"{question["image"]}");
            var later = worlds.SkipWhile(world => !world.Seen.Contains(picture)).Skip(1).ToArray();
            var asked = later.Count(world => world.Asked.Contains(word));
            var wait = later.TakeWhile(world => !world.Asked.Contains(word)).Count() + 1;
            var rest = later.Select((_, number) => later.Skip(number).TakeWhile(world => !world.Asked.Contains(word)).Count()).Append(0).Max();
            var (met, due) = (later.Count(world => world.Seen.Contains(picture) || world.Asked.Contains(word)), Math.Min(Returns.Times, later.Length));
            if (met < due)
            {
                yield return new("lessons.json", $"\"{word}\"", $"it comes back in {met} later worlds, and {due} are needed; name it in a game of one that has forgotten it");
            }
            else if (asked < Returns.TimesAskedIn(later.Length))
            {
                yield return new("lessons.json", $"\"{word}\"", $"{asked} later worlds ask for it, and {Returns.TimesAskedIn(later.Length)} are needed; name it in a game of moles or bubbles");
            }
            else if (later.Length > 0 && wait > Returns.LongestWait)
            {
                yield return new("lessons.json", $"\"{word}\"", $"it is asked for again after {wait} worlds, and {Returns.LongestWait} are the most; name it in a game of moles or bubbles before");
            }
            else if (rest > Returns.LongestRest)
            {
                yield return new("lessons.json", $"\"{word}\"", $"{rest} worlds in a row don't ask for it any more, and {Returns.LongestRest} are the most; name it in a game of moles or bubbles of one of them");
            }
        }
    }

    private static IEnumerable<string> WordsAskedIn(JToken activity) => ((JContainer)activity).DescendantsAndSelf().OfType<JProperty>()
        .Where(static property => Questions.Contains(property.Name))
        .SelectMany(static property => property.Value is JArray words ? words : (IEnumerable<JToken>)[property.Value])
        .Select(static word => $"{word["text"] ?? word["label"]}");
}
