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
        var worlds = pack.Units.GroupBy(unit => turn += Returns.AreExpectedIn(GamesOf(unit).Count()) ? 1 : 0)
            .Select(world => world.SelectMany(GamesOf).Where(pack.Contents.ContainsKey).ToArray())
            .Select(games => (
                Seen: games.SelectMany(game => NamedAssets.Of(pack.Contents[game]!)) // None is null, see above.
                    .Select(static asset => asset.Address).ToHashSet(),
                Asked: games.SelectMany(game => WordsAskedIn(pack.Activities[game])).ToHashSet()))
            .ToArray();
        foreach (var question in pack.Read("questions.json").SelectTokens("round.phases[*].correct_word"))
        {
            var (word, picture) = ($"{question["text"]}", $"{question["image"]}");
            var later = worlds.SkipWhile(world => !world.Seen.Contains(picture)).Skip(1).ToArray();
            var timesMet = later.Count(world => world.Seen.Contains(picture) || world.Asked.Contains(word));
            if (FindMistake(timesMet, [.. later.Select(world => world.Asked.Contains(word))]) is { } mistake)
            {
                yield return new("lessons.json", $"\"{word}\"", mistake);
            }
        }
    }

    /// <param name="asked">For each later world, whether it asks for the word.</param>
    private static string? FindMistake(int timesMet, bool[] asked)
    {
        var due = Math.Min(Returns.Times, asked.Length);
        if (timesMet < due)
        {
            return $"it comes back in {timesMet} later worlds, and {due} are needed; name it in a game of one that has forgotten it";
        }

        var (timesAsked, needed) = (asked.Count(static isAsked => isAsked), Returns.TimesAskedIn(asked.Length));
        if (timesAsked < needed)
        {
            return $"{timesAsked} later worlds ask for it, and {needed} are needed; name it in a game of moles or bubbles";
        }

        var pauses = asked.Select((_, world) => asked.Skip(world).TakeWhile(static isAsked => !isAsked).Count()).ToArray();
        if (pauses is [var first, ..] && first + 1 > Returns.LongestWait)
        {
            return $"it is asked for again after {first + 1} worlds, and {Returns.LongestWait} are the most; name it in a game of moles or bubbles before";
        }

        var rest = pauses.Append(0).Max();
        return rest <= Returns.LongestRest ? null
            : $"{rest} worlds in a row don't ask for it any more, and {Returns.LongestRest} are the most; name it in a game of moles or bubbles of one of them";
    }

    private static IEnumerable<int> GamesOf(JObject unit) => unit.SelectTokens("lessons[*].activities[*]").Select(static number => (int)number);

    private static IEnumerable<string> WordsAskedIn(JToken activity) => ((JContainer)activity).DescendantsAndSelf().OfType<JProperty>()
        .Where(static property => Questions.Contains(property.Name))
        .SelectMany(static property => property.Value is JArray words ? words : (IEnumerable<JToken>)[property.Value])
        .Select(static word => $"{word["text"] ?? word["label"]}");
}
