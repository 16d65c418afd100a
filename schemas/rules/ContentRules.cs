using Google.Protobuf;
using Google.Protobuf.Reflection;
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
        FindCommonFaults(content).Concat(FindContradictions(content)).Concat((content as ICheckedContent)?.FindOwnFaults() ?? []);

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

    /// <summary>Whoever taps the right picture would be told that it is wrong. All kinds call their answers the same.</summary>
    private static IEnumerable<string> FindContradictions(IMessage part)
    {
        var right = PicturesOf(part, "correct_word").Concat(PicturesOf(part, "correct_words")).ToHashSet();
        var both = PicturesOf(part, "incorrect_words").Where(right.Contains).Distinct();
        var parts = part.Descriptor.Fields.InDeclarationOrder()
            .Where(static field => field is { FieldType: FieldType.Message, IsMap: false })
            .SelectMany(field => PartsOf(part, field));
        return both.Select(static picture => $"The picture '{picture}' is right and wrong in the same round.")
            .Concat(parts.SelectMany(FindContradictions));
    }

    private static IEnumerable<string> PicturesOf(IMessage part, string name)
    {
        var words = part.Descriptor.FindFieldByName(name) is { } field ? PartsOf(part, field).OfType<Word>() : [];
        return words.Select(static word => word.Image).Where(static picture => picture.Length > 0);
    }

    private static IEnumerable<IMessage> PartsOf(IMessage part, FieldDescriptor field) => field.Accessor.GetValue(part) switch
    {
        IMessage one => [one],
        IEnumerable<IMessage> several => several,
        _ => [],
    };
}
