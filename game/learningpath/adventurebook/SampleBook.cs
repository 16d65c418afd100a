using App.AdventureBook.Scripts.Core;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace App.AdventureBook.Scripts;

/// <summary>The book as if the child had played a lot, for <c>--scene AdventureBook</c>. Nothing of that is kept.</summary>
internal static class SampleBook
{
    /// <summary>Null in the usual game.</summary>
    public static AdventureBookApi? Api => GlobalContext.Need<Navigator>().TopItem is Page ? new SampleApi() : null;

    public static void Open(Navigator navigator) => navigator.Push(new Page());

    private sealed class Page() : SceneNavigationItem(AdventureBookScene.Name);

    private sealed class SampleApi : AdventureBookApi
    {
        public override async Task<PsLesson.GetProgressByLessonSequenceResponse> GetProgressByLessonSequence(int level, int lessonSequence)
        {
            var page = await base.GetProgressByLessonSequence(level, lessonSequence);
            foreach (var (i, activity) in page.LessonProgress.Activities.Index())
            {
                (activity.IsCompleted, activity.StarsEarned) = (i < 3, i < 3 ? 3 - i : 0);
            }

            return page;
        }

        public override async Task<bool> CheckForUndoneActivities()
        {
            var page = await base.GetProgressByLessonSequence(1, 2);
            Keep([.. page.LessonProgress.Activities.Select(activity => new PsLesson.IncompleteActivityData { Activity = activity, LessonId = page.LessonProgress.Id })]);
            return true;
        }
    }
}
