using App.DebugMenu.LogArchive;
using App.LearningPath.Tools;
using App.Tools.Panel;
using Zerin.Engine;

namespace App.DebugMenu;

/// <summary>
/// All that testers can do. A container is a plain object: its public properties become entries, its public methods without
/// parameters buttons, in the order in which they are written.
/// </summary>
public sealed class DebugOptions
{
    /// <summary>One for the whole program; it stays over restarts of the game.</summary>
    public static void Create()
    {
        if (!Game.Current.Single<Holder>().IsMade)
        {
            Game.Current.Single<Holder>().IsMade = true;
            _ = new DebugPanel(
            [
                new ActivitiesDebugOptions(), new LearningPathDebugMenu(), new LoginAndProfileDebugOptions(), new NavigationDebugOptions(),
                new MiscellaneousDebugOptions(), new UrlDebugOptions(), new LogArchiveDebugOptions(LogArchiver.Current), new DebuggerUI(),
            ]);
        }
    }

    private sealed class Holder
    {
        public bool IsMade { get; set; }
    }
}
