using Kivo.Rules;

namespace LearningPathServiceProtoLayer.WordTapper.V2;

public sealed partial class GetWordTapperContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0 } || Game.Rounds.Any(static round => round.Phases.Count == 0))
        {
            yield return "The game needs rounds, and each round a phase.";
        }
        else if (Game.Rounds.SelectMany(static round => round.Phases).Any(static phase => string.IsNullOrEmpty(phase.CorrectWord?.Image)))
        {
            yield return "Each phase needs a correct_word with an image.";
        }

        if (Environment?.HolesPositions is not [{ Positions.Count: > 0 }, ..] layouts
            || layouts.Any(layout => layout.Positions.Count < layouts[0].Positions.Count))
        {
            yield return "holes_positions needs a layout, and no later one may have fewer holes than the first.";
        }

        if (Environment?.Host is not { SecondsBeforeRepeat: > 0 })
        {
            yield return "The host needs a number of seconds_before_repeat: without a pause it would never stop.";
        }
    }
}
