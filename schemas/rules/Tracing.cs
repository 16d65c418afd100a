using Kivo.Rules;

[assembly: ActivityKind<LpTracing.GetTracingContentResponse>("TRACING")]

namespace LearningPathServiceProtoLayer.Tracing.V2;

public sealed partial class GetTracingContentResponse : ICheckedContent
{
    /// <summary>What is heard when a letter of a word is written.</summary>
    public static string SoundOf(string word, int letter) => $"mrt_words_{word}_{letter}_sound";

    /// <summary>
    /// The texts with the strokes of its letters, the pictures that they lie on, and the sounds of words. A round's characters tell
    /// which letters have one: "f", "i", "", "sh" in "fish".
    /// </summary>
    public IEnumerable<NamedAsset> FindOwnAssets() =>
    [
        .. NamedAssets.Each("game.characters", Game?.Characters.Select(static letter => $"mrt_glyphs_{letter}_data"), AssetSort.Text),
        .. NamedAssets.Each("game.characters", Game?.Characters.Select(static letter => $"mrt_glyphs_{letter}_outline"), AssetSort.Picture),
        .. from round in Game?.Rounds ?? []
           from sound in round.Characters.Index()
           where sound.Item.Length > 0
           select new NamedAsset($"game.rounds[{round.RoundNumber - 1}].characters[{sound.Index}]", SoundOf(round.TargetWord, sound.Index), AssetSort.Sound),
    ];

    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0 })
        {
            yield return "The game needs rounds.";
            yield break;
        }

        foreach (var (index, round) in Game.Rounds.Index())
        {
            if (round.TargetWord.Length == 0 || round.RoundNumber != index + 1)
            {
                yield return $"Round {index + 1} needs a target_word, and its round_number has to be {index + 1}.";
            }

            if (round.Voiceovers is not { InstructionVo.Length: > 0, SuccessVo.Length: > 0 })
            {
                yield return $"Round {index + 1} needs voiceovers: what is to be written, and what it is called.";
            }

            foreach (var letter in round.TargetWord.Where(letter => !Game.Characters.Contains($"{letter}")))
            {
                yield return $"The letter '{letter}' of round {index + 1} is missing in the game's characters.";
            }
        }
    }
}
