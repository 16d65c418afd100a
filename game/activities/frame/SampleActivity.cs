using System.Globalization;
using App.Activities.Objects;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.Activities.Frame;

/// <summary>Opens one activity by itself. The path does not hear how it ended.</summary>
public static class SampleActivity
{
    /// <summary>The page of each kind, by its name.</summary>
    public static IReadOnlyDictionary<string, GeneratorNavigationItem> Routes => Game.Current.Single<RouteList>().Routes;

    /// <summary>Names a scene after the activity's number, for <c>--scene NUMBER</c>.</summary>
    public static void Register(string type, int id) => Scene.Register(
        id.ToString(CultureInfo.InvariantCulture),
        () => SampleVisit.Build(navigator => Open(navigator, type, id)));

    /// <summary>
    /// Names the page in which kinds of activities are played, and makes each kind its route. With <c>--scene NAME</c> it opens
    /// with the first activity of the first kind in the course.
    /// </summary>
    /// <param name="types">The kinds, as the service names them: "WORD_TAPPER".</param>
    public static void RegisterPage(string scene, Func<IEnumerable<Node>> build, params ReadOnlySpan<string> types)
    {
        var first = types[0];
        Samples.RegisterPage(scene, build, navigator => Loop.Forget(OpenFirst(navigator, first)));
        foreach (var type in types)
        {
            Game.Current.Single<RouteList>().Routes.Add(type, new SceneNavigationItem(scene, type));
        }
    }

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

    private sealed class RouteList
    {
        public Dictionary<string, GeneratorNavigationItem> Routes { get; } = [];
    }
}
