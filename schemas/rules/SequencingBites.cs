using Kivo.Rules;

namespace LearningPathServiceProtoLayer.SequencingBites.V2;

public sealed partial class GetSequencingBitesContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0, Pet.ColorOptions.Count: > 0, Instructions: not null, Tutorial: not null })
        {
            return ["The game needs rounds, a pet with a color, instructions and a tutorial."];
        }

        return
        [
            .. Game.Rounds.SelectMany(static (round, number) => FindFaults($"Round {number + 1}", round.CorrectAnswer, round.Tiles, round.Feedback)),
            .. FindFaults("The tutorial", Game.Tutorial.CorrectAnswer, Game.Tutorial.Tiles, Game.Tutorial.Feedback),
        ];
    }

    private static IEnumerable<string> FindFaults(string place, IReadOnlyCollection<string> answer, IReadOnlyCollection<Tile> tiles, Feedback? feedback)
    {
        if (answer.Count == 0 || feedback?.Correct is null)
        {
            yield return $"{place} needs a right answer and what is said after it.";
        }

        foreach (var (offered, name) in (feedback?.Incorrect ?? []).Where(static again => again.ReplayRound).Select(static again => ((IReadOnlyCollection<Tile>)again.Tiles, "after a wrong answer")).Prepend((tiles, "at first")))
        {
            if (answer.GroupBy(static text => text).Any(text => offered.Count(tile => tile.Text == text.Key) < text.Count()))
            {
                yield return $"{place} can't be solved {name}: a tile is missing.";
            }

            if (offered.Where(static tile => tile.StartPosition >= 0).Any(tile => answer.ElementAtOrDefault(tile.StartPosition) != tile.Text))
            {
                yield return $"{place} has a fixed tile in a wrong place {name}. A loose one has the start position -1.";
            }
        }
    }
}
