/*
 * Puts invented progress over the pages that the real api delivers. Open pushes a private Page
 * item, IsOpen recognises it, and the scene then uses this class in place of AdventureBookApi.
 */
using App.Account;
using App.AdventureBook.Scripts.Core;
using Kivo.Api;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.LearningPath.AdventureBook;

/// <summary>The book as if the child had played a lot, for <c>--scene AdventureBook</c>. Nothing of that is kept.</summary>
internal sealed class SampleBook(IApi api, AccountModel account) : AdventureBookApi(api, account)
{
    /// <summary>Never in the usual game.</summary>
    public static bool IsOpen(Navigator navigator) => navigator.TopItem is Page;

    public static void Open(Navigator navigator) => navigator.Push(new Page());

    public override async Task<PsLesson.GetProgressByLessonSequenceResponse> GetProgressByLessonSequence(int level, int lessonSequence)
    {
        // The lesson is fetched as usual, and only the answer in memory is changed: the first
        // three activities get 3, 2 and 1 stars, the rest count as not done.
        var page = await base.GetProgressByLessonSequence(level, lessonSequence);
        foreach (var (i, activity) in page.LessonProgress.Activities.Index())
        {
            (activity.IsCompleted, activity.StarsEarned) = (i < 3, i < 3 ? 3 - i : 0);
        }

        return page;
    }

    public override async Task<bool> CheckForUndoneActivities()
    {
        // Calls the base method, so these activities come without the invented stars. Those of
        // level 1, sequence 2 are kept as the undone ones, whatever the child has really done.
        var page = await base.GetProgressByLessonSequence(1, 2);
        Keep([.. page.LessonProgress.Activities.Select(activity => new PsLesson.IncompleteActivityData { Activity = activity, LessonId = page.LessonProgress.Id })]);
        return true;
    }

    /// <summary>
    /// Private, so only Open can create the item that IsOpen looks for.
    /// </summary>
    private sealed class Page() : SceneNavigationItem(AdventureBookScene.Name);
}
