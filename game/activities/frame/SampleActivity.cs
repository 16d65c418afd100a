using System.Globalization;
using App.Activities.Objects;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.Activities;

/// <summary>Opens one activity by itself. The path does not hear how it ended.</summary>
public static class SampleActivity
{
    /// <summary>Names a scene after the activity's number, for <c>--scene NUMBER</c>.</summary>
    public static void Register(string type, int id) => Scene.Register(
        id.ToString(CultureInfo.InvariantCulture),
        () => [new Node("Sample", new SampleVisit { Go = navigator => Open(navigator, type, id) })]);

    /// <summary>Names the page of a kind, for <c>--scene NAME</c>. It opens with the first activity of that kind in the course.</summary>
    /// <param name="type">The kind, which is also its route.</param>
    public static void RegisterPage(string scene, Func<IEnumerable<Node>> build, string type) =>
        Samples.RegisterPage(scene, build, navigator => Loop.Forget(OpenFirst(navigator, type)));

    private static async Task OpenFirst(Navigator navigator, string type)
    {
        var course = await CourseReader.Read(Application.RunToken);
        Open(navigator, type, course.SelectMany(static lesson => lesson.Nodes.Activity).First(activity => activity.ActivityType == type).ActivityId);
    }

    private static void Open(Navigator navigator, string type, int id) => navigator.PushNamed(type, new ActivityNavigationObject
    {
        ActivityId = id,
        ActivityType = type,
        EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
    });
}
