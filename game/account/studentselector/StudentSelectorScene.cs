using App.Account;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;

namespace App.StudentSelector.Scripts;

/// <summary>All children on their bench; one of them is chosen, and a green button lets it play.</summary>
public static class StudentSelectorScene
{
    public const string Name = "StudentSelector";

    private const float PlaceWidth = 400;
    private const float EdgeGap = 36;
    private const float ArrowInset = 84;

    public static IEnumerable<Node> Build()
    {
        var gui = BuildGui();
        var add = new RoundButton("New child", Icon.Plus) { Anchors = Anchors.TopRight, At = new(-EdgeGap, -EdgeGap), Sound = "" };
        gui.Children.Add(add);
        return [.. BuildPicture(gui), new Node("Student selector", new EntryPoint { Gui = gui.Need<SelectorGui>(), AddButton = add })];
    }

    /// <summary>With a family that doesn't exist.</summary>
    public static IEnumerable<Node> BuildSample()
    {
        var gui = BuildGui();
        foreach (var node in BuildPicture(gui))
        {
            yield return node;
        }

        string[] names = ["Mia", "Leo", "Anh", "Noor", "Ben", "Zoë"];
        PsProfile.ProfileObj[] family = [.. names.Select(static name => new PsProfile.ProfileObj { ProfileUuid = name, ProfileDetails = new() { FirstName = name } })];
        gui.Need<SelectorGui>().Initialize(family, family[1].ProfileUuid, static () => Task.CompletedTask, static child =>
        {
            Log.Info($"{child} plays now.");
            return Task.CompletedTask;
        });
    }

    private static IEnumerable<Node> BuildPicture(UiNode gui) =>
        [new Node("Camera", new Camera()), Park.Build(), new UiNode("Children", new Canvas()) { Children = { gui } }];

    private static UiNode BuildGui()
    {
        var grid = new Grid { FitsWidth = true };
        var pages = new UiNode("Pages", grid) { Anchors = Anchors.LeftEdge, Pivot = new(0, 0.5f) };
        var scroll = new ScrollView { Content = pages, Horizontal = true, Vertical = false };
        var dots = new PageDots("Dots") { Anchors = Anchors.Top, At = new(0, -216) };
        var snap = new HorizontalScrollSnap { ScrollRect = scroll, Pagination = dots };
        var view = Bench.View(Bench.Width, pages);
        var confirm = new RoundButton("Confirm", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, EdgeGap) };
        confirm.Add(new TapMe());
        var arrows = new UiNode("Arrows") { Anchors = Anchors.Fill, Active = false, Children = { Arrow(Icon.Back, Anchors.TopLeft, 1, snap.SlidePrev), Arrow(Icon.Next, Anchors.TopRight, -1, snap.SlideNext) } };
        var selector = new SelectorGui
        {
            GridLayout = grid,
            ScrollSnap = snap,
            Viewport = view,
            Pagination = dots,
            Arrows = arrows,
            ConfirmButton = confirm,
            PageTemplate = new("Page", static () => new UiNode("Page", new Grid { CellSize = new(PlaceWidth, ChildCard.Height) })),
            EntryTemplate = new("Child", static () => new UiNode("Child", new StudentEntry())),
            EmptyEntryTemplate = new("Free place", static () => new UiNode("Free place")),
        };
        var again = HearAgainButton.Make();
        return new UiNode("Selector", selector, new Greeting { Voice = "voice_who_is_playing", Again = again })
        {
            Anchors = Anchors.Fill,
            Children =
            {
                new Text("Title", TypeSize.Title) { Key = "onboarding_who", Anchors = Anchors.Top, At = new(0, -72), Size = new(1300, 130) },
                Bench.Build(),
                new UiNode("Scroll", scroll, snap) { Anchors = Anchors.Fill, Children = { view } },
                Bench.Friend(),
                again,
                dots,
                arrows,
                confirm,
            },
        };
    }

    private static RoundButton Arrow(Icon icon, Anchors corner, int side, Action slide)
    {
        var arrow = new RoundButton(icon.ToString(), icon, RoundButton.ArrowSize) { Tone = Tone.Sky, Sound = UiSounds.PageTurn };
        arrow.Clicked += slide;
        return arrow.PlacedAt(corner, new(side * ArrowInset, (ChildCard.Height / 2) - Bench.Top));
    }
}
