using App.LearningPath.AdventureBook;
using Zerin.State;

namespace App.AdventureBook.Scripts.Core;

public sealed class AdventureBookDataState : State
{
    /// <summary>The lesson's name; none on the page of new activities, which has a name of its own.</summary>
    public string? LessonName { get; set; }

    /// <summary>0 for the new activities, which belong to no unit.</summary>
    public int Unit { get; set; } = -1;

    public List<AdventureBookActivity> Activities { get; } = [];

    /// <summary>Pages of the shown tab.</summary>
    public int TotalLessonsCount { get; set; }

    public int Level { get; set; }

    /// <summary>The page, from 1.</summary>
    public int Sequence { get; set; }

    /// <summary>Which leaves lie around the book.</summary>
    public int ImageVersion { get; set; }

    public bool HasUndoneActivities { get; set; }
}
