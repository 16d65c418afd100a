/*
 * Turns the environment an activity was launched from into a fixed string.
 */
using LearningEnvironment = ProfileServiceProtoLayer.ActivityTicketing.V1.LearningEnvironment;

namespace App.Activities.Frame;

/// <summary>The names under which events know where an activity was launched.</summary>
internal static class LaunchContexts
{
    public const string Default = "default_learning_environment";
    public const string LearningPath = "learning_path";
    public const string FreePlay = "free_play";
    public const string AdventureBook = "adventure_book";

    /// <summary>
    /// An environment without a name here, such as a value added to the enum later, gives the
    /// default name instead of an exception.
    /// </summary>
    public static string Of(LearningEnvironment environment) => environment switch
    {
        LearningEnvironment.LearningPath => LearningPath,
        LearningEnvironment.FreePlay => FreePlay,
        LearningEnvironment.AdventureBook => AdventureBook,
        _ => Default,
    };
}
