using ContentPack.Lessons;
using Kivo.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>Whoever learned a word meets it again in five later worlds, if there are as many, and is asked for it in three.</summary>
public sealed class WordsComeBack : IRule
{
    private const string Picture = "shared_images_words_";
    private const string Wrong = "incorrect";

    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        if (pack.Contents.Values.Contains(null))
        {
            yield break; // What can't be read is named itself, and may have the words.
        }

        var worlds = pack.Units.Select(unit => unit.SelectTokens("lessons[*].activities[*]")
            .SelectMany(number => number is JValue { Value: long id } && pack.Contents.GetValueOrDefault((int)id) is { } content ? NamedAssets.Of(content) : [])
            .ToLookup(static asset => asset.Address, static asset => !asset.Entry.Contains(Wrong, StringComparison.Ordinal))).ToArray();
        foreach (var picture in pack.Read("questions.json").SelectTokens("round.phases[*].correct_word.image").Select(static image => $"{image}"))
        {
            var word = picture.Replace(Picture, "", StringComparison.Ordinal);
            var later = worlds.SkipWhile(world => !world.Contains(picture)).Skip(1).ToArray();
            var (met, due) = (later.Count(world => world.Contains(picture)), Math.Min(Returns.Times, later.Length));
            var asked = later.Count(world => world[picture].Contains(true));
            if (met < due)
            {
                yield return new("lessons.json", $"\"{word}\"", $"it comes back in {met} later worlds, and {due} are needed; name it in a game of one that has forgotten it");
            }
            else if (asked < Returns.TimesAsked && later.Length >= Returns.TimesAsked)
            {
                yield return new("lessons.json", $"\"{word}\"", $"{asked} later worlds ask for it, and {Returns.TimesAsked} are needed; name it in a game of moles or bubbles");
            }
        }
    }
}
