using Kivo.Rules;

namespace LearningPathServiceProtoLayer.Tracing.V2;

public sealed partial class GetTracingContentResponse : ICheckedContent
{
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

            foreach (var letter in round.TargetWord.Where(letter => !Game.Characters.Contains($"{letter}")))
            {
                yield return $"The letter '{letter}' of round {index + 1} is missing in the game's characters.";
            }
        }
    }
}
