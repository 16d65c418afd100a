using App.AdventureBook.Scripts.Core;
using App.LearningPath.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.AdventureBook.Scripts;

/// <summary>
/// Opens the book by itself, for <c>--scene AdventureBook</c>: starts the game as usual and shows it as if the child had
/// played a lot. Nothing of that is kept.
/// </summary>
internal sealed class SampleBook : Component
{
    /// <summary>Null in the usual game.</summary>
    public static AdventureBookApi? Api => Game.Current.Single<Wish>().IsAsked ? new SampleApi() : null;

    /// <summary>True when the game has not been started.</summary>
    public static bool IsNeeded => GlobalContext.Context.Find<Navigator>() is null;

    protected override void OnStart()
    {
        Game.Current.Single<Wish>().IsAsked = true;
        Scene.KeepAcrossLoads(Node);
        SampleWorld.Open(Environment.Japan);
        Loop.Forget(Open(Token));
    }

    private async Task Open(CancellationToken ct)
    {
        await Loop.Until(static () => Scene.Active.Name == "LearningPath_Japan", ct);
        GlobalContext.Need<Navigator>().PushNamed(AdventureBookScene.Name);
        Node.Destroy();
    }

    private sealed class Wish
    {
        public bool IsAsked { get; set; }
    }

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
