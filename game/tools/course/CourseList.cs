using App.Activities.Frame;
using App.Activities.Objects;
using App.DebugMenu;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;
using Zerin.UIComponents.PooledScrollRect.V1.Core;
using Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

namespace App.Tools.Course;

/// <summary>Every activity of the course by the name of its lesson. A tap opens it.</summary>
internal sealed class CourseList : Component, IPooledScrollRectItemMutator, IPooledScrollRectDataModelProvider
{
    private IReadOnlyList<(LpLesson.LessonObj Lesson, LpLesson.ActivityNode Activity)> _entries = [];

    public required PooledScrollRect List { get; init; }

    public int NumItems => _entries.Count;

    public bool MutateItem(Node item, int index)
    {
        var (lesson, activity) = _entries[index];
        var row = item.Need<Row>();
        row.Words = $"{activity.ActivityId}   {activity.ActivityType.ToLowerInvariant()}   {lesson.Title}";
        row.Tapped = () => Loop.Forget(ActivitiesDebugOptions.Open(activity.ActivityType, new ActivityNavigationObject
        {
            ActivityId = activity.ActivityId,
            ActivityType = activity.ActivityType,
            ActivityVersion = activity.Version,
            EnvironmentFrom = PsActivityTicketing.LearningEnvironment.FreePlay,
            LessonId = lesson.Id,
        }));
        return true;
    }

    protected override void OnStart() => Loop.Forget(Fill(Token));

    private async Task Fill(CancellationToken ct)
    {
        try
        {
            _entries = [.. (await CourseReader.Read(ct)).SelectMany(static lesson => lesson.Nodes.Activity.Select(activity => (lesson, activity)))];
            List.UpdateModelProvider(this);
        }
        finally
        {
            await GlobalContext.Need<ILoadingScreen>().HideFull();
        }
    }

    /// <summary>An entry of the list.</summary>
    internal sealed class Row : Component
    {
        public required CardButton Button { get; init; }

        public required Text Text { get; init; }

        public Action? Tapped { get; set; }

        public string Words
        {
            set => Text.Words = value;
        }

        protected override void OnCreate() => Button.Clicked += Tap;

        protected override void OnDestroy() => Button.Clicked -= Tap;

        private void Tap() => Tapped?.Invoke();
    }
}
