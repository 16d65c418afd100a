using App.Core.Bootloader;
using Zerin.Engine;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Path.Scenes;

/// <summary>
/// Opens a world by itself, for <c>--scene LearningPath_Japan</c>: starts the game as usual, without films and questions,
/// and puts the child's own unit into that world.
/// </summary>
internal sealed class SampleWorld : Component
{
    // The one after the logo.
    private const int StartScene = 1;

    /// <summary>Null in the usual game.</summary>
    public static Environment? Asked => Game.Current.Single<Wish>().Environment;

    public required Environment Environment { get; init; }

    /// <summary>Starts the game so that it opens that world.</summary>
    public static void Open(Environment environment)
    {
        Game.Current.Single<Wish>().Environment = environment;
        StartOptions.Current = StartOptions.Current with { IsInstant = true };
        Scene.Load(StartScene);
    }

    protected override void OnStart() => Open(Environment);

    private sealed class Wish
    {
        public Environment? Environment { get; set; }
    }
}
