namespace App.Activities.Objects;

/// <summary>
/// What a launcher tells an activity. It is never changed after the push. The callbacks run while the launcher's scene is
/// gone, so they may only touch what outlives scenes.
/// </summary>
public sealed class ActivityNavigationObject
{
    public int ActivityId { get; set; }

    /// <summary>Also the name of the route that opens the activity.</summary>
    public string ActivityType { get; set; } = "";

    public PsActivityTicketing.LearningEnvironment EnvironmentFrom { get; set; }

    public string EnvironmentName { get; set; } = "";

    public int LevelNumber { get; set; }

    public int UnitNumber { get; set; }

    public int LessonNumberWithinLevel { get; set; }

    public int LessonNumberOverall { get; set; }

    public string LessonName { get; set; } = "";

    public int ActivityNumberWithinLesson { get; set; }

    public string TicketTownAreaName { get; set; } = "";

    public string TicketTownCategoryName { get; set; } = "";

    /// <summary>In tickets.</summary>
    public int CostToPlay { get; set; }

    public string LessonId { get; set; } = "";

    public int LessonVersion { get; set; }

    public int ActivityVersion { get; set; }

    /// <summary>The child left early.</summary>
    public Action? OnBack { get; set; }

    /// <summary>The child played to the end.</summary>
    public Action? OnComplete { get; set; }

    /// <summary>Gets the child's new ticket total, not what it earned.</summary>
    public Action<int>? OnTicketGet { get; set; }
}
