/*
 * Builds the Navigator with its table from route names to scenes. Bootstrap copies the routes of
 * SampleActivity into a new dictionary and then sets its own through the indexer, so an entry with
 * a name that is already there replaces the copied one instead of throwing. The Opens helpers turn
 * a scene, an optional id and optional fixed arguments into an entry.
 */
using App.Activities.Frame;
using App.AdventureBook.Scripts.Core;
using App.TicketTown;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.Bootloader;

/// <summary>
/// The game's route table. The kinds of activities bring their own. Names that end in "Announcement" are opened by announcements
/// only.
/// </summary>
public class BootstrapNavigation
{
    private const string TracingArea = "magic_rainbow_traceables";
    /// <summary>
    /// Becomes "TicketTownMenu_magic_rainbow_traceables". Both Mrt announcements use it as their
    /// id, and differ only in the second argument, null or "mrt_words".
    /// </summary>
    private const string TracingMenu = "TicketTownMenu_" + TracingArea;

    /// <summary>
    /// Each call makes a new navigator with a table of its own.
    /// </summary>
    public Navigator Bootstrap() => new()
    {
        RouteGenerator = new RouteGenerator
        {
            Routes = new Dictionary<string, GeneratorNavigationItem>(SampleActivity.Routes)
            {
                ["TRACING"] = Opens("MRT"),
                ["Video"] = Opens("StandaloneVideoPlayer", "Video"),

                ["LearningPathBridge"] = Opens("LearningPath_Bridge", "LearningPathBridge"),
                ["LearningPathFtue"] = Opens("LearningPath_Ftue", "LearningPathFtue"),
                ["AdventureBook"] = Opens("AdventureBook"),
                ["ReadingLevel1Announcement"] =
                    Opens("AdventureBook", "AdventureBook", new AdventureBookNavigationObject { Level = -1, Sequence = 1 }),
                ["TicketTownMap"] = Opens("TicketTownMap"),
                ["TicketTownMenu"] = Opens("TicketTownMenu"),
                ["MrtAnnouncement"] = Opens("TicketTownMenu", TracingMenu, new TicketTownArgs(TracingArea, null)),
                ["MrtWordsAnnouncement"] = Opens("TicketTownMenu", TracingMenu, new TicketTownArgs(TracingArea, "mrt_words")),
                ["ZivOzaz"] = Opens("ZivOzaz"),
                ["Hamster"] = Opens("Hamster"),

                ["Login"] = Opens("LoginScene"),
                ["ClientOutOfDate"] = Opens("OutOfDateMobile", "KillSwitchPage"),
                ["GenericError"] = Opens("GenericError"),
                ["Onboarding"] = Opens("Onboarding"),
                ["StudentSelector"] = Opens("StudentSelector"),
                ["DevicePermissions"] = Opens("DevicePermissionScreen", "DevicePermissions"),
                ["ParentSectionMobileProxy"] = Opens("ParentSectionMobileProxy"),
                ["T&C_Popup"] = Opens("TCPopup", "T&C_Popup"),

                ["DebugMenu"] = Opens("DebugMenu"),
                ["DebugMenuSmall"] = Opens("DebugMenuSmall"),
                ["ActivityValidation"] = Opens("ActivityValidation"),
                ["LearningPathSelection"] = Opens("LearningPath_Selection", "LearningPathSelection"),
                ["OptionsMenuTest"] = Opens("OptionsMenuTest"),
            },
        },
    };

    private static SceneNavigationItem Opens(string scene) => new(scene);

    /// <summary>
    /// Route, scene and id may be three different names: "ClientOutOfDate" opens the scene
    /// "OutOfDateMobile" with the id "KillSwitchPage". Callers push the route name, so renaming a
    /// scene changes only its entry here.
    /// </summary>
    private static SceneNavigationItem Opens(string scene, string id, object? args = null) => new(scene, id, args);
}
