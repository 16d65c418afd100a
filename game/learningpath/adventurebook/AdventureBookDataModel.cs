using App.LearningPath.AdventureBook;
using Zerin.State;

namespace App.AdventureBook.Scripts.Core;

/// <summary>
/// The open page. A tab shows either the lessons of a level, one a page, or the activities that are still to be done in
/// past lessons. Choosing another page asks for its content; the page changes when the content is set.
/// </summary>
public sealed class AdventureBookDataModel() : Model<AdventureBookDataState>(new AdventureBookDataState())
{
    /// <summary>Number of the tab of new activities.</summary>
    public const int UndoneLevel = -1;

    /// <summary>A lesson's name, or null for the new activities.</summary>
    public event Action<string?>? OnLabelUpdate;

    public event Action<int>? OnUnitUpdate;

    public event Action? OnPageControlUpdate;

    public event Action<IReadOnlyList<AdventureBookActivity>>? OnActivitiesUpdate;

    /// <summary>Level and page that are wanted now.</summary>
    public event Action<int, int>? OnContentUpdate;

    public int Level => State.Level;

    public int Sequence => State.Sequence;

    public int TotalLessonsCount => State.TotalLessonsCount;

    public int ImageVersion => State.ImageVersion;

    public bool IsUndoneTab => State.Level == UndoneLevel;

    public bool HasUndoneActivities
    {
        get => State.HasUndoneActivities;
        set => State.HasUndoneActivities = value;
    }

    /// <summary>Opens another tab. The open one stays on its page.</summary>
    public void SetLevel(int level, int sequence)
    {
        if (level != State.Level)
        {
            Ask(level, sequence);
        }
    }

    public void LoadLeftContent() => Turn(State.Sequence - 1);

    public void LoadRightContent() => Turn(State.Sequence + 1);

    public void LoadFirstContent() => Turn(1);

    public void LoadLastContent() => Turn(State.TotalLessonsCount);

    public bool IsOnFirstPage() => State.Sequence <= 1;

    public bool IsOnLastPage() => State.Sequence >= State.TotalLessonsCount;

    /// <summary>Chooses the next of so many pictures.</summary>
    public void SetBackground(int imgVersions) => State.ImageVersion = (State.ImageVersion + 1) % imgVersions;

    /// <summary>Goes back to the page that is still shown, when the wanted one can't be had.</summary>
    public void Restore(int level, int sequence) => (State.Level, State.Sequence) = (level, sequence);

    public void SetContent(PsLesson.GetProgressByLessonSequenceResponse payload)
    {
        var lesson = payload.LessonProgress ?? new();
        State.TotalLessonsCount = payload.TotalLessonsCount;
        Show(lesson.DisplayName, lesson.Unit, lesson.Activities.Select(node => new AdventureBookActivity(node, lesson.Id, node.IsCompleted)));
    }

    /// <summary>Shows a page of new activities.</summary>
    public void SetContent(IReadOnlyList<PsLesson.IncompleteActivityData> activities, int sequence, int pages)
    {
        (State.Sequence, State.TotalLessonsCount) = (sequence, pages);
        Show(null, 0, activities.Select(static data => new AdventureBookActivity(data.Activity, data.LessonId, CanBePlayed: true)));
    }

    private void Turn(int sequence)
    {
        if (sequence != State.Sequence && sequence >= 1 && sequence <= State.TotalLessonsCount)
        {
            Ask(State.Level, sequence);
        }
    }

    private void Ask(int level, int sequence)
    {
        (State.Level, State.Sequence) = (level, sequence);
        OnContentUpdate?.Invoke(level, sequence);
    }

    private void Show(string? name, int unit, IEnumerable<AdventureBookActivity> activities)
    {
        State.LessonName = name;
        State.Activities.Clear();
        State.Activities.AddRange(activities);
        if (State.Unit != unit)
        {
            State.Unit = unit;
            OnUnitUpdate?.Invoke(unit);
        }

        OnLabelUpdate?.Invoke(name);
        OnPageControlUpdate?.Invoke();
        OnActivitiesUpdate?.Invoke(State.Activities);
    }
}
