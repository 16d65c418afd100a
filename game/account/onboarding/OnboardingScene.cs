using App.Account.Children;
using App.Audio;
using App.Loading;
using App.Onboarding.Scripts;
using App.Onboarding.Scripts.ProfileForm;
using App.Onboarding.Scripts.ProfileList;
using App.OnboardingVideoPlayer.Scripts;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;
using Form = App.Onboarding.Scripts.ProfileForm.ProfileForm;
using List = App.Onboarding.Scripts.ProfileList.ProfileList;

namespace App.Account.Onboarding;

/// <summary>The family's first visit, on a meadow.</summary>
public static class OnboardingScene
{
    public const string Name = "Onboarding";

    public static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var (list, form, welcome) = (ProfileListLook.Build(), ProfileFormLook.Build(), WelcomeBack());
        return
        [
            new Node("Camera", new Camera()),
            Park.Build(),
            new UiNode("Family", new Canvas()) { Children = { list, form } },
            welcome,
            new Node("Onboarding", new OnboardingController
            {
                Account = services.Need<AccountModel>(),
                Addresses = services.Need<ApiUrl>(),
                Navigator = services.Need<Navigator>(),
                LoadingScreen = services.Need<ILoadingScreen>(),
                AudioPlayer = services.Need<IAudioPlayer>(),
                ExistingUserPopup = welcome.Need<ExistingUserPopup>(),
                OnboardingVideo = new("Onboarding video", static () => OnboardingVideoTemplate.Build(canWind: true)),
                ProfileList = list.Need<List>(),
                ProfileForm = form.Need<Form>(),
            }),
        ];
    }

    /// <summary>The questions about a new child, without a family behind them.</summary>
    public static IEnumerable<Node> BuildFormSample()
    {
        SampleServices.Start();
        var form = ProfileFormLook.Build();
        form.Active = true;
        return [Park.Build(), new UiNode("Family", new Canvas()) { Children = { form } }];
    }

    public static IEnumerable<Node> BuildWelcomeSample()
    {
        yield return Park.Build();
        var welcome = WelcomeBack();
        yield return welcome;
        welcome.Active = true;
    }

    private static Popup WelcomeBack()
    {
        var done = new PillButton("Done") { Key = "onboarding_go_on", Anchors = Anchors.Bottom, At = new(0, 44) };
        return new Popup("Welcome back", new(1000, 620))
        {
            Active = false,
            Panel =
            {
                Children =
                {
                    new UiNode("Character", new CharacterFigure { Animation = "WavingHello" }) { Anchors = Anchors.Top, Pivot = new(0.5f, 0.5f), At = new(0, 10), Size = new(267, 300) },
                    new Text("Title", TypeSize.PanelTitle) { Key = "onboarding_welcome_back", Anchors = Anchors.Top, At = new(0, -180) },
                    new Text("Text", TypeSize.Help) { Key = "onboarding_account_kept", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -280), Size = new(820, 130) },
                    done,
                },
            },
        }.With(new ExistingUserPopup { DoneButton = done.Button });
    }
}
