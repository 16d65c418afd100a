using App.AdventureBook.Scripts.Core;
using App.TicketTown;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.Bootloader;

/// <summary>
/// The game's route table. Names in capitals are the kinds of activities, as the server sends them; those that end in
/// "Announcement" are opened by announcements only.
/// </summary>
public class BootstrapNavigation
{
    private const string TracingArea = "magic_rainbow_traceables";
    private const string TracingMenu = "TicketTownMenu_" + TracingArea;

    public Navigator Bootstrap() => new()
    {
        RouteGenerator = new RouteGenerator
        {
            Routes = new Dictionary<string, GeneratorNavigationItem>
            {
                ["BOOK"] = Opens("BookActivity", "BOOK"),
                ["ANIMATION"] = Opens("AnimationActivity", "ANIMATION"),
                ["READ_TO_ME"] = Opens("ReadToMeActivity", "READ_TO_ME"),
                ["SONG"] = Opens("SongPlayer", "SONG"),
                ["Video"] = Opens("StandaloneVideoPlayer", "Video"),

                ["SPEECH_REC"] = Opens("SpeakingPractice", "SPEECH_REC"),
                ["SPEECH_PRODUCTION"] = Opens("SpeechProduction", "SPEECH_PRODUCTION"),
                ["SEQUENCING_BITES"] = Opens("SequencingBites", "SEQUENCING_BITES"),
                ["READ_FOR_MEANING"] = Opens("ReadForMeaning", "READ_FOR_MEANING"),
                ["LISTEN_FOR_MEANING"] = Opens("ListenForMeaning", "LISTEN_FOR_MEANING"),
                ["QUIZ_SHOW"] = Opens("TrueOrFalse", "QUIZ_SHOW"),
                ["WORD_TAPPER"] = Opens("WordTapper", "WORD_TAPPER"),
                ["WORD_BUBBLES"] = Opens("BubblePopper", "WORD_BUBBLES"),
                ["PUZZLE"] = Opens("PuzzleGame", "PUZZLE"),
                ["PUZZLE_JIGSAW"] = Opens("PuzzleGame", "PUZZLE_JIGSAW"),
                ["ART"] = Opens("ArtActivities", "ART"),
                ["PBN"] = Opens("PaintBy", "PBN"),
                ["TRACING"] = Opens("MRT"),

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

    private static SceneNavigationItem Opens(string scene, string id, object? args = null) => new(scene, id, args);
}
