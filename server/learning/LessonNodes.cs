namespace Kivo.Server.Learning;

/// <summary>Ids of what a lesson puts on the map; the game looks for them among all lessons of a unit.</summary>
internal static class LessonNodes
{
    public static string IdOf(Lesson lesson, Activity activity) => $"{lesson.Id}:{activity.Id}";

    public static string PortalIdOf(Lesson lesson) => lesson.Id + ":portal";
}
