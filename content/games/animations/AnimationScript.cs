using System.Text;
using ContentPack.Lessons;

namespace ContentPack.Games.Animations;

/// <summary>What happens while words are shown. Whoever knows the friends knows that it can't go well to the end.</summary>
internal sealed class AnimationScript(World world, IReadOnlyList<Word> words)
{
    // From these worlds on the child knows them.
    private const int GusComes = 7;
    private const int MoComes = 15;

    private static readonly string[] Four = ["first", "second", "third", "fourth"];
    private static readonly string[] Five = ["far-left", "half-left", "middle", "half-right", "far-right"];
    private static readonly string[] Eatable = ["food", "things", "toys", "nature", "clothes", "kitchen", "school"];
    private static readonly string[] Reactions = ["kivo cheers, pip hops", "pip cheers, kivo laughs", "kivo surprised, pip laughs", "pip surprised, kivo cheers"];

    public string Write()
    {
        var script = new StringBuilder("kivo far-left comes, pip far-right comes | Pip: Hello! / Kivo: Hello!\n");
        var places = words.Count > Four.Length ? Five : Four;
        for (var i = 0; i < words.Count; i++)
        {
            var (word, pointing) = (words[i], i % 2 == 0 ? "kivo" : "pip");
            script.Append(null, $"{word.Picture} middle big pops, {pointing} points | {word.Text}\n");
            script.Append(null, $"{word.Picture} hops, {Reactions[(i + world.Number) % Reactions.Length]} | {word.Sentence}\n");
            script.Append(null, $"{word.Picture} {places[i % places.Length]} high small\n");
        }

        return script.Append(End()).ToString();
    }

    private string End()
    {
        var last = words[^1];
        var all = string.Join(", ", words.Select(static word => $"{word.Picture} hops"));
        if (world.Number >= MoComes && world.Number % 2 == 1)
        {
            return $"""
                kivo dances, pip dances, {all} | Pip: Hooray!
                kivo looks, pip looks, mo middle comes | Mo: Hello!
                mo sleeps, kivo laughs, pip laughs, wait 1.6
                """;
        }

        return world.Number >= GusComes && Eatable.Contains(last.Category)
            ? $"""
                kivo dances, pip dances, {all} | Pip: Hooray!
                gus middle comes | Gus: Yum!
                {last.Picture} goes, gus laughs, kivo surprised | Pip: Gus! Stop!
                gus leaves, kivo laughs, pip laughs
                """
            : $"""
                kivo dances, pip dances, {all} | Pip: Hooray! / Kivo: Hooray!
                kivo waves, pip waves, wait 0.8
                """;
    }
}
