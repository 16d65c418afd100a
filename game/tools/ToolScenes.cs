using App.ActivityValidation.Scripts;
using App.BackBttn;
using App.Core.Startup;
using App.Loading;
using App.MockActivity;
using App.Tools.Course;
using App.UI.Kit;
using BuildVariant.Scripts;
using Kivo.Rules;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Zerin.UIComponents.PooledScrollRect.V1.Core;

[assembly: Scenes<App.DebugMenu.ToolScenes>]

namespace App.DebugMenu;

/// <summary>The pages of the tools. The panel leads to them.</summary>
public sealed class ToolScenes : IScenes
{
    private const float EdgeGap = 36;
    private const float TopRoom = 190;
    private const float RowHeight = 88;
    private const float FontSize = 34;
    private const float PanelButton = 80; // It lies in the lower left corner.
    private const float GrowthRoom = 12; // Buttons grow under the mouse.

    private static readonly string[] Places = ["AdventureBook", "Hamster", "LearningPath_Bridge", "TicketTownMap", "ZivOzaz"];
    private static readonly string[] PathPages = ["LearningPath_Bridge", "LearningPath_Ftue"];

    public static void Register()
    {
        Samples.RegisterPage("DebugMenu", static () => BuildMenu(Samples.Pages.Keys));
        Samples.RegisterPage("DebugMenuSmall", static () => BuildMenu(Places));
        Samples.RegisterPage("LearningPath_Selection", static () => BuildMenu(PathPages));
        Samples.RegisterPage("CourseList", BuildCourse, static _ => Loop.Forget(ActivitiesDebugOptions.Open("CourseList", null)));
        Samples.RegisterPage("ActivityValidation", static () => BuildValidation("All kinds"));
        Samples.RegisterPage("LPValidation", static () => BuildValidation(InputPanel.WordPictures));
        Samples.RegisterPage("MockActivity", BuildMockActivity, static _ => Loop.Forget(ActivitiesDebugOptions.Open("MockActivity", null)));
    }

    private static IEnumerable<Node> BuildMenu(IEnumerable<string> pages)
    {
        var grid = new Grid { CellSize = new(344, RowHeight), Spacing = new(20), Padding = Margins.All(GrowthRoom), FitsHeight = true };
        var buttons = new UiNode("Buttons", grid) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1) };
        return BuildPage(new UiNode("Pages", new ScrollView { Content = buttons }, new DebugMenu { Pages = pages, Buttons = buttons })
        {
            Children = { new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Fill, Children = { buttons } } },
        });
    }

    private static IEnumerable<Node> BuildCourse()
    {
        var content = new UiNode("Content");
        var scroll = new ScrollView { Content = content };
        var pool = new PooledScrollRect { ItemBlueprint = new("Activity", BuildRow), ItemSize = RowHeight, ItemSpacing = 12 };
        var list = new CourseList { List = pool };
        (pool.ItemMutator, pool.ModelProvider) = (list, list);
        return BuildPage(new UiNode("Course", scroll, pool, list)
        {
            Children = { new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Fill, Children = { content } } },
        });
    }

    private static UiNode BuildRow()
    {
        var button = new CardButton("Activity", new(0, RowHeight));
        var text = new Text("Text", FontSize) { Align = TextAlign.Left };
        button.Face.Children.Add(text.Inset(EdgeGap, 0, EdgeGap, 0));
        return new UiNode("Row", new CourseList.Row { Button = button, Text = text }) { Children = { button.Inset(2 * GrowthRoom, 0, 2 * GrowthRoom, 0) } };
    }

    private static IEnumerable<Node> BuildValidation(string chosen)
    {
        var input = new InputPanel
        {
            Kind = new Chooser("Kind", 440) { Options = ["All kinds", .. ActivityKinds.All, InputPanel.WordPictures] },
            Ids = new InputBox("Ids", 500, 112, FontSize),
            Version = new InputBox("Version", 200, 112, FontSize),
            Locale = new InputBox("Locale", 200, 112, FontSize),
            Verbose = new Switch("Verbose"),
            Submit = new PillButton("Check", 220) { Words = "Check" },
        };
        input.Kind.Value = input.Kind.Options.ToList().IndexOf(chosen);
        input.Ids.Field.Placeholder = "2340, or level and lesson: 1 3";
        input.Version.Field.Placeholder = "Version";
        input.Locale.Field.Value = BuildVariantSystem.Locale;
        var copy = new PillButton("Copy", 200) { Words = "Copy", Tone = Tone.Quiet };
        var copyFailed = new PillButton("Copy addresses", 340) { Words = "Copy failed", Tone = Tone.Quiet };
        var progress = new ProgressBar("Progress", 400);
        var verbose = new Text("Why", FontSize) { Words = "Log it all", Size = new(170, 100) };
        var lesson = new Text("Lesson", FontSize) { Align = TextAlign.Left, Size = new(440, 100) };
        var lines = new Text("Lines", FontSize) { Align = TextAlign.Left };
        (lines.Label.ShrinksToFit, lines.Label.FitsHeight) = (false, true);
        var report = new ScrollList("Report", default);
        report.Content.Children.Add(lines);
        var output = new OutputPanel { Field = lines, Scroll = report.Scroll };
        var tool = new ActivityValidationTool { Input = input, Output = output, Copy = copy, CopyFailed = copyFailed, Progress = progress, Lesson = lesson };
        return BuildPage(new UiNode("Validation", input, output, tool)
        {
            Children =
            {
                report.Inset(0, 290, 0, PanelButton),
                BuildControls(140, input.Version, input.Locale, input.Verbose, verbose, progress, lesson),
                BuildControls(0, input.Kind, input.Ids, input.Submit, copy, copyFailed),
            },
        });
    }

    private static UiNode BuildControls(float top, params ReadOnlySpan<UiNode> controls)
    {
        var row = new UiNode("Controls", new Row { Spacing = 24, Align = Anchors.Left }) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1), At = new(0, -top), Size = new(0, 120) };
        foreach (var control in controls)
        {
            row.Children.Add(control);
        }

        return row;
    }

    private static IEnumerable<Node> BuildMockActivity()
    {
        var details = new Text("Details", FontSize);
        var (complete, incomplete) = (new PillButton("Complete") { Words = "Complete" }, new PillButton("Incomplete") { Words = "Incomplete", Tone = Tone.Quiet });
        yield return new Node("Camera", new Camera());
        var controller = new MockActivityController { Details = details, CompleteButton = complete, IncompleteButton = incomplete };
        yield return new UiNode("Activity", new Canvas(), new Plate { Radius = 0, Fill = Palette.TintPeach }, new Column { Spacing = EdgeGap }, controller)
        {
            Children = { details, complete, incomplete },
        };
    }

    private static IEnumerable<Node> BuildPage(UiNode content)
    {
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        var leave = new AsyncBackButton { Navigator = GlobalContext.Need<Navigator>(), LoadingScreen = GlobalContext.Need<ILoadingScreen>(), Button = back.Button };
        yield return new Node("Camera", new Camera());
        yield return new UiNode("Tool", new Canvas(), new Plate { Radius = 0, Fill = Palette.TintMint })
        {
            Children = { content.Inset(EdgeGap, TopRoom, EdgeGap, EdgeGap), new UiNode("Leave", leave) { Anchors = Anchors.Fill, Children = { back } } },
        };
    }
}
