namespace Kivo.Rules;

/// <summary>Whether a child reads or listens: something is asked in each round, and one picture answers it.</summary>
internal static class MeaningRounds
{
    public static IEnumerable<string> FindFaults(IReadOnlyList<(bool HasPrompt, LpActivityV2.Word? Right, LpActivityV2.Word[] Wrong)> rounds, string prompt)
    {
        if (rounds.Count == 0)
        {
            yield return "The game needs rounds.";
        }

        foreach (var (number, (hasPrompt, right, wrong)) in rounds.Index())
        {
            if (!hasPrompt)
            {
                yield return $"Round {number + 1} needs {prompt}.";
            }

            if (right is not { Image.Length: > 0 } || wrong.Any(static word => word.Image.Length == 0))
            {
                yield return $"Round {number + 1} needs the picture that is right, and one for each wrong answer.";
            }
        }
    }
}
