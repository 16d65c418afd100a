using Zerin.State;

namespace App.Activities.Analytics;

/// <summary>The activity that is being played, as its events describe it.</summary>
public sealed class ActivityDataState : State
{
    /// <summary>Empty until the server has opened the session.</summary>
    public string ActivitySessionId { get; set; } = "";

    public int ActivityId { get; set; }

    public string ActivityType { get; set; } = "";

    public string ActivityLabel { get; set; } = "";

    /// <summary>From where it was launched, as text.</summary>
    public string LearningEnvironment { get; set; } = "";

    public string TicketTownHouse { get; set; } = "";

    public string TicketTownCategory { get; set; } = "";

    public int LevelNumber { get; set; }

    public int UnitNumber { get; set; }

    public int LessonNumberWithinLevel { get; set; }

    public int LessonNumberOverall { get; set; }

    public string LessonName { get; set; } = "";

    public int ActivityNumberWithinLesson { get; set; }

    public string EnvironmentName { get; set; } = "";
}
