using Google.Protobuf;
using LearningPathServiceProtoLayer.Activity.V2;

namespace Kivo.Rules;

/// <summary>
/// What must hold for an activity's content, so that its game reads it without guards. The builder, the service and the
/// game all ask here.
/// </summary>
public static class ContentRules
{
    private const int MostStars = 3;
    private const int FewestSteps = 3;

    /// <summary>Sentences that name the place and what belongs there; none when the game can be played.</summary>
    public static IEnumerable<string> FindFaults(IMessage content) =>
        FindCommonFaults(content).Concat((content as ICheckedContent)?.FindOwnFaults() ?? []);

    private static IEnumerable<string> FindCommonFaults(IMessage content)
    {
        // All kinds have this field, but no common type.
        var scoring = content.Descriptor.FindFieldByName("activity_scoring")?.Accessor.GetValue(content) as ActivityScoring;
        var steps = scoring?.StarsEarned.Select(static step => (step.Minimum, step.Stars)).ToArray() ?? [];

        // Some games take the first entry whose minimum is reached, others read the first three by their place.
        if (steps.Length < FewestSteps || steps[0].Stars != MostStars || !steps.SequenceEqual(steps.OrderDescending()))
        {
            yield return $"stars_earned needs {FewestSteps} entries or more, from the highest minimum and {MostStars} stars downwards.";
        }
        else if (steps[0].Minimum > 1)
        {
            yield return $"stars_earned has {steps[0].Minimum} as its first minimum, which nobody can reach: a game without a mistake counts 1.";
        }
    }
}
