using App.LearningPath.Path.Model;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.Utilities;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>
/// The child's progress in the current unit. It is made from the services' answers when the child enters the path, and
/// kept in the global context while activities are played. Progress is marked on the received nodes themselves, so that
/// every record of a node sees it. The services learn of it from the activities and chests, never from here.
/// </summary>
public sealed class LearningPathModel : Model<LearningPathData>
{
    private readonly IReadOnlyDictionary<string, PsLesson.ProfileLesson> _lessons;
    private readonly LpPath.GetResponse _pathData;
    private readonly LessonReader _reader;
    private IReadOnlyList<NodeComponent> _nodeComponents = [];

    public LearningPathModel(
        PsPath.GetProgressResponse currentStatus,
        LpPath.GetResponse pathData,
        PsLesson.GetProgressResponse unitData,
        LpEnvironment.GetResponse environmentData,
        IEnumerable<int> units,
        PsLesson.GetIncompletePastLessonsResponse pastLessonStatus)
        : base(new LearningPathData
        {
            CurrentLesson = unitData.Lessons[currentStatus.LessonId],
            CurrentEnvironment = Utilities.UnitMap.GetEnvironmentFromLabel(environmentData.Label),
            CurrentEnvironmentLabel = environmentData.Label,
            PathUnits = [.. units.Order()],
            IncompleteLessons = [.. pastLessonStatus.IncompletePastLessons],
        })
    {
        (_pathData, _lessons) = (pathData, unitData.Lessons.ToDictionary());
        _reader = new LessonReader(pathData);
        CalculateModel(initialize: true);
    }

    /// <summary>Where the character stands when the unit opens.</summary>
    public ActivityData? StartingActivity { get; private set; }

    /// <summary>What is to be played next.</summary>
    public ActivityData? CurrentActivity { get; private set; }

    public IReadOnlyDictionary<string, List<ActivityData>> Activities => State.Activities;
    public IReadOnlyDictionary<string, List<PrizeData>> Prizes => State.Prizes;
    public IReadOnlyDictionary<string, PortalData> Portals => State.Portals;
    public PsLesson.ProfileLesson CurrentLesson => State.CurrentLesson;
    public string CurrentLevelTitle => $"{CurrentLesson.Level}";
    public bool ShowAdventureBookNewIcon => State.ShowAdventureBookNewIcon;
    public int HighestUnit => State.PathUnits[^1];
    public bool IsOnLastUnit => CurrentLesson.Unit >= HighestUnit;
    public Environment GetCurrentEnvironment => State.CurrentEnvironment;
    public string GetCurrentEnvironmentLabel => State.CurrentEnvironmentLabel;

    /// <summary>What stands on the path of the open scene, from left to right.</summary>
    public IReadOnlyList<NodeComponent> NodeComponents => _nodeComponents;

    public bool PendingPrizeClaim => _nodeComponents.Any(static component => component is PrizeComponent { NeedsClaiming: true });

    public bool AllActivitiesComplete => _nodeComponents.OfType<ActivityComponent>().All(static activity => activity.IsComplete);

    private IReadOnlyList<string> UnitLessonIds => _pathData.Units[CurrentLesson.Unit].LessonIds;

    /// <summary>Keeps the model for the way back from an activity.</summary>
    public static void SetCache(LearningPathModel model)
    {
        try
        {
            GlobalContext.Context.Bind(model);
        }
        catch (BindingException e)
        {
            DebugHelpers.Warning(e.Message);
        }
    }

    /// <summary>The next visit of the path begins with what the services say.</summary>
    public static void ReleaseCache()
    {
        try
        {
            GlobalContext.Context.ReleaseBinding<LearningPathModel>();
        }
        catch (BindingException e)
        {
            DebugHelpers.Warning(e.Message);
        }
    }

    public static void OnLogout() => ReleaseCache();

    public static void OnProfileChange(string? fromUuid, string? toUuid) => ReleaseCache();

    /// <summary>Marks what was done before the character's place, and finds that place and the next activity.</summary>
    public void CalculateModel(bool initialize)
    {
        (StartingActivity, CurrentActivity) = (null, null);
        var lessonIds = UnitLessonIds;
        for (var i = 0; i < lessonIds.Count; i++)
        {
            var lesson = _lessons[lessonIds[i]];
            var activities = _reader.GetActivityDataFromLesson(lesson, isFirstInUnit: i == 0);
            var prizes = LessonReader.GetPrizeDataFromLesson(lesson);
            ApplyPlayerProgress(lesson, activities, prizes, i);
            if (initialize)
            {
                State.Activities.Add(lesson.Id, activities);
                State.Prizes.Add(lesson.Id, prizes);
                State.Portals.Add(lesson.Id, new PortalData { Node = lesson.Nodes.Portal, LessonId = lesson.Id });
            }
        }

        CurrentActivity ??= LastActivityOf(lessonIds[^1]);
        StartingActivity ??= FallbackStartingActivity();
        NotifyListeners();
    }

    /// <summary>The child left the activity early, and will find itself there again.</summary>
    public void MarkActivityAttempted(ActivityData data)
    {
        var index = Replace(data);
        StandAt(data.LessonId, index);
        CalculateModel(initialize: false);
    }

    /// <summary>
    /// The character goes on to the next activity, also across lessons. At the end of the unit it stays, with the portal
    /// and what is left of the chests; when none is left, the next visit begins with what the services say.
    /// </summary>
    public void MarkActivityComplete(ActivityData data)
    {
        data.Node.IsCompleted = true;
        var index = Replace(data);
        var lessonIds = UnitLessonIds;
        var place = lessonIds.ToList().IndexOf(data.LessonId);
        if (index + 1 < State.Activities[data.LessonId].Count)
        {
            StandAt(data.LessonId, index + 1);
        }
        else if (place + 1 < lessonIds.Count)
        {
            StandAt(lessonIds[place + 1], 0);
        }
        else if (State.Prizes.Values.All(static prizes => prizes.All(static prize => prize.Node.IsEarned)))
        {
            ReleaseCache();
            return;
        }
        else
        {
            StandAt(data.LessonId, index);
            if (CurrentLesson.Nodes.Portal is { } portal)
            {
                portal.IsVisible = portal.DoesExist;
            }
        }

        CalculateModel(initialize: false);
    }

    /// <summary>Of what was new, something may have been played since, here or elsewhere.</summary>
    public void UpdatePastLessons(PsLesson.GetIncompletePastLessonsResponse status) => State.IncompleteLessons = [.. status.IncompletePastLessons];

    public void UpdateActivityData(ActivityData data)
    {
        Replace(data);
        CalculateModel(initialize: false);
    }

    public void UpdatePrizeData(PrizeData data)
    {
        var prizes = State.Prizes[data.LessonId];
        prizes[prizes.FindIndex(prize => prize.Node.Id == data.Node.Id)] = data;
        ConfigurePrizeComponents();
    }

    public void SetActiveComponents(IReadOnlyList<NodeComponent> activeComponents)
    {
        _nodeComponents = activeComponents;
        ConfigurePrizeComponents();
    }

    /// <summary>Brings out the chests that the child has reached, and the portal when all are open.</summary>
    public void ConfigurePrizeComponents()
    {
        var places = _nodeComponents.Where(static component => component is PrizeComponent or ActivityComponent).ToList();
        var reached = AllActivitiesComplete
            ? places.Count
            : Math.Max(0, places.FindLastIndex(static component => component is ActivityComponent { IsCurrent: true }));
        foreach (var prize in places.Take(reached).OfType<PrizeComponent>().Where(static prize => !prize.IsEarned))
        {
            prize.SetActive();
        }

        if (AllActivitiesComplete && !PendingPrizeClaim)
        {
            foreach (var portal in State.Portals.Values)
            {
                if (portal.Node is { DoesExist: true } node)
                {
                    node.IsVisible = true;
                }
            }
        }

        NotifyListeners();
    }

    public bool IsPortalShown(PortalData data) => data.Node is { DoesExist: true, IsVisible: true } && !PendingPrizeClaim;

    public bool IsAtLeastOneActivityComplete() =>
        State.Activities.Values.Any(static activities => activities.Any(static activity => activity.Node.IsCompleted));

    /// <summary>How many places the path needs.</summary>
    public int GetTotalNodes() =>
        State.Activities.Values.Sum(static activities => activities.Count) +
        State.Prizes.Values.Sum(static prizes => prizes.Count) +
        State.Portals.Values.Count(static portal => portal.Node is { DoesExist: true });

    public PsLesson.ProfileLesson? GetProfileLessonByActivityNodeId(string activityNodeId)
    {
        foreach (var (lessonId, activities) in State.Activities)
        {
            if (activities.Exists(activity => activity.Node.Id == activityNodeId))
            {
                return _lessons[lessonId];
            }
        }

        return null;
    }

    private void ApplyPlayerProgress(
        PsLesson.ProfileLesson lesson, List<ActivityData> activities, List<PrizeData> prizes, int placeInUnit)
    {
        if (StartingActivity is not null && CurrentActivity is not null)
        {
            return;
        }

        var lessonsBehind = CurrentLesson.Sequence - lesson.Sequence;
        if (lessonsBehind > 0)
        {
            activities.ForEach(static activity => activity.Node.IsCompleted = true);
            // The chest of the lesson just before may still wait for the child.
            if (lessonsBehind > 1)
            {
                MarkEarned(prizes);
            }
        }
        else if (lessonsBehind == 0)
        {
            if (placeInUnit > 0 && activities[0].Node.IsCompleted)
            {
                MarkEarned(LessonReader.GetPrizeDataFromLesson(_lessons[UnitLessonIds[placeInUnit - 1]]));
            }

            FindPlaceInCurrentLesson(activities);
        }
        else
        {
            CurrentActivity ??= FirstIncomplete(activities);
        }
    }

    private void FindPlaceInCurrentLesson(List<ActivityData> activities)
    {
        var landing = CurrentLesson.LandingNodeIdx;
        foreach (var activity in activities.Take(landing))
        {
            activity.Node.IsCompleted = true;
        }

        if (landing < activities.Count)
        {
            StartingActivity = activities[Math.Max(0, landing)];
            CurrentActivity = FirstIncomplete(activities.Skip(landing));
        }
    }

    private ActivityData FallbackStartingActivity()
    {
        var lessonIds = UnitLessonIds;
        var next = lessonIds.ToList().IndexOf(CurrentLesson.Id) + 1;
        return next < lessonIds.Count
            ? _reader.GetActivityDataFromLesson(_lessons[lessonIds[next]], isFirstInUnit: false)[0]
            : LastActivityOf(CurrentLesson.Id);
    }

    private ActivityData LastActivityOf(string lessonId) =>
        _reader.GetActivityDataFromLesson(_lessons[lessonId], isFirstInUnit: lessonId == UnitLessonIds[0])[^1];

    private static ActivityData? FirstIncomplete(IEnumerable<ActivityData> activities)
    {
        foreach (var activity in activities)
        {
            if (!activity.Node.IsCompleted)
            {
                return activity;
            }
        }

        return null;
    }

    private static void MarkEarned(List<PrizeData> prizes) => prizes.ForEach(static prize => prize.Node.IsEarned = true);

    private int Replace(ActivityData data)
    {
        var activities = State.Activities[data.LessonId];
        var index = activities.FindIndex(activity => activity.Node.Id == data.Node.Id);
        activities[index] = data;
        return index;
    }

    private void StandAt(string lessonId, int landingIndex)
    {
        State.CurrentLesson = _lessons[lessonId];
        CurrentLesson.LandingNodeIdx = landingIndex;
    }
}
