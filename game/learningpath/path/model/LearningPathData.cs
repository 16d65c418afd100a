using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>The unit that the child is in. The maps are in the order of the unit's lessons.</summary>
public sealed class LearningPathData : State
{
    public OrderedDictionary<string, List<ActivityData>> Activities { get; } = [];

    public OrderedDictionary<string, List<PrizeData>> Prizes { get; } = [];

    public OrderedDictionary<string, PortalData> Portals { get; } = [];

    /// <summary>The lesson in which the character stands.</summary>
    public required PsLesson.ProfileLesson CurrentLesson { get; set; }

    public required Environment CurrentEnvironment { get; init; }

    public required string CurrentEnvironmentLabel { get; init; }

    /// <summary>The unit numbers of all paths in this language, in ascending order.</summary>
    public required IReadOnlyList<int> PathUnits { get; init; }

    /// <summary>Past lessons in which something is still to be done.</summary>
    public required IReadOnlyList<string> IncompleteLessons { get; set; }

    public bool ShowAdventureBookNewIcon => IncompleteLessons.Count > 0;
}
