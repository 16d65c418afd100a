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

    /// <param name="type">The activity's kind, which is also its route.</param>
    public static void Open(Navigator navigator, string type, int id) => navigator.PushNamed(type, new ActivityNavigationObject
    {
        ActivityId = id,
        ActivityType = type,
        EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
    });
}
