using System.Text;
using System.Text.RegularExpressions;
using ContentPack.Lessons;

namespace ContentPack.Games.Animations;

/// <summary>What happens while words are shown: a moment for each, and an end that can't go well once Gus and Mo are there.</summary>
internal sealed partial class AnimationScript(Game game, IReadOnlyList<Word> words, Moments moments, IReadOnlyCollection<string> friends)
{
    private static readonly string[] Beginnings =
    [
        "kivo far-left comes, pip far-right comes | Pip: Hello! / Kivo: Hello!",
        "kivo far-left comes runs, pip far-right falls, then kivo laughs | Pip: Hello!",
        "kivo far-left comes, pip far-right comes runs | Kivo: Let's play!",
    ];

    // Mo is late, as always. Films that follow each other end differently.
    private static readonly string[] Arrivals =
    [
        "kivo looks, pip looks, mo middle comes, wait 1.6 | Mo: Hello!\nmo sleeps, kivo laughs, pip laughs, wait 1.6",
        "kivo sleeps, pip sleeps, mo middle comes, wait 1.6 | Mo: Hello!\nkivo surprised, pip surprised, mo laughs, wait 1.2",
        "kivo looks, pip looks, mo middle comes, wait 1.6 | Mo: Hello!\nmo dances, kivo dances, pip dances, wait 2",
        "kivo looks, pip looks, mo middle comes, wait 1.6 | Mo: Hello!\nmo wears balloon, then mo high flies, kivo surprised, pip laughs, wait 2",
        "kivo looks, pip looks, mo middle comes, then mo holds it, wait 2.7 | Mo: Hello!\nkivo laughs, pip laughs, wait 1.2",
    ];

    public string Write()
    {
        var script = new StringBuilder(!friends.Contains("pip") ? "kivo far-left comes | Kivo: Hello!" : Beginnings[game.World.Number % Beginnings.Length]);
        for (var i = 0; i < words.Count; i++)
        {
            script.Append('\n').AppendJoin('\n', MomentOf(words[i], isFirst: i == 0));
        }

        return script.Append('\n').Append(End()).ToString();
    }

    private IEnumerable<string> MomentOf(Word word, bool isFirst)
    {
        var lines = moments.Of(word).Split(" / ");
        for (var i = 0; i < lines.Length; i++)
        {
            var acts = It().Replace(lines[i], word.Picture);
            yield return i switch
            {
                0 => $"{(isFirst ? "" : "tidy, ")}{acts} | {word.Text}",
                1 => $"{acts} | {word.Sentence}",
                _ => acts,
            };
        }
    }

    /// <summary>Everything once more, beside each other. Guests find the stage free.</summary>
    private string End()
    {
        var last = words[^1];
        var all = string.Join(", ", words.Select((word, number) => $"{word.Picture} {number + 1}/{words.Count} pops"));
        var hop = string.Join(", ", words.Select(static word => $"{word.Picture} hops"));
        var others = string.Concat(words.SkipLast(1).Select(static word => $"{word.Picture} goes, "));
        if (!friends.Contains("pip"))
        {
            return $"""
                tidy, {all}
                kivo dances, {hop} | Kivo: Hooray!
                """;
        }

        if (friends.Contains("mo") && game.World.Number % 2 == 1)
        {
            return $"""
                tidy, {all}
                kivo dances, pip dances, {hop} | Pip: Hooray!
                tidy, {It().Replace(Arrivals[game.Number % Arrivals.Length], last.Picture)}
                """;
        }

        return friends.Contains("gus") && last.Category == "food"
            ? $"""
                tidy, {all}
                kivo dances, pip dances, {hop} | Pip: Hooray!
                {others}gus middle comes | Gus: Yum!
                wait 0
                gus eats {last.Picture}, kivo surprised | Pip: Gus! Stop!
                gus leaves, kivo laughs, pip laughs
                """
            : $"""
                tidy, {all}
                kivo dances, pip dances, {hop} | Pip: Hooray! / Kivo: Hooray!
                """;
    }

    // "it" alone, "it#2" and "it*3".
    [GeneratedRegex(@"\bit\b")]
    private static partial Regex It();
}
