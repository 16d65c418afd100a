using App.Account.Children;
using App.Audio;
using App.Loading;
using App.StudentSelector.Scripts;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.StudentSelector;

/// <summary>All children on their bench; one of them is chosen, and a green button lets it play.</summary>
public static class StudentSelectorScene
{
    public const string Name = "StudentSelector";

    private const float EdgeGap = 36;

    public static IEnumerable<Node> Build()
    {
        var gui = BuildGui();
        var add = new RoundButton("New child", Icon.Plus) { Anchors = Anchors.TopRight, At = new(-EdgeGap, -EdgeGap), Sound = "" };
        gui.Children.Add(add);
        var (account, navigator, loadingScreen) = (GlobalContext.Need<AccountModel>(), GlobalContext.Need<Navigator>(), GlobalContext.Need<ILoadingScreen>());
        var selector = new EntryPoint
        {
            Account = account,
            Navigator = navigator,
            LoadingScreen = loadingScreen,
            NewChild = new(account, navigator, loadingScreen),
            AudioPlayer = GlobalContext.Need<IAudioPlayer>(),
            Gui = gui.Need<SelectorGui>(),
            AddButton = add,
        };
        return [.. BuildPicture(gui), new Node("Student selector", selector)];
    }

    /// <summary>With a family that doesn't exist.</summary>
    public static IEnumerable<Node> BuildSample()
    {
        var gui = BuildGui();
        foreach (var node in BuildPicture(gui))
        {
            yield return node;
        }

        string[] names = ["Mia", "Leo", "Anh", "Noor", "Ben", "Zoë", "Tom", "Ida", "Max", "Lin", "Eva", "Kai"];
        PsProfile.ProfileObj[] family = [.. names.Select(static (name, face) => new PsProfile.ProfileObj
        {
            ProfileUuid = name,
            ProfileDetails = new() { FirstName = name, Avatar = $"{face}" },
        })];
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
        var pages = new BenchPages();
        var confirm = new RoundButton("Confirm", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, EdgeGap) };
        confirm.Add(new TapMe());
        var selector = new SelectorGui
        {
            Pages = pages,
            ConfirmButton = confirm,
            EntryTemplate = new("Child", static () => new UiNode("Child", new StudentEntry())),
        };
        var again = HearAgainButton.Make();
        var greeting = new Greeting { LoadingScreen = GlobalContext.Need<ILoadingScreen>(), AudioPlayer = GlobalContext.Need<IAudioPlayer>(), Voice = "voice_who_is_playing", Again = again };
        return new UiNode("Selector", selector, greeting)
        {
            Anchors = Anchors.Fill,
            Children =
            {
                new Text("Title", TypeSize.Title) { Key = "onboarding_who", Anchors = Anchors.Top, At = new(0, -72), Size = new(1300, 130) },
                Bench.Build(),
                pages,
                Bench.Friend(),
                again,
                confirm,
            },
        };
    }
}
