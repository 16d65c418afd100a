using App.Account;
using App.Account.Children;
using App.Account.Onboarding.ProfileList;
using App.Audio;
using App.Loading;
using App.UI.Kit;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Onboarding.Scripts.ProfileList;

/// <summary>The look of the family's bench.</summary>
internal static class ProfileListLook
{
    public static UiNode Build()
    {
        var pages = new BenchPages();
        var services = GlobalContext.Context;
        var loadingScreen = services.Need<ILoadingScreen>();
        var list = new ProfileList
        {
            Account = services.Need<AccountModel>(),
            Api = services.Need<IApi>(),
            LoadingScreen = loadingScreen,
            Pages = pages,
            ProfileTemplate = new("Child", static () => new UiNode("Child", new ProfileButton()) { Size = new(BenchPages.PlaceWidth, ChildCard.Height) }),
            AddTemplate = new("Add child", AddCard),
        };
        var again = HearAgainButton.Make();
        var greeting = new Greeting { LoadingScreen = loadingScreen, AudioPlayer = services.Need<IAudioPlayer>(), Voice = "voice_who_is_playing", Again = again };
        return new UiNode("Profile list", list, greeting)
        {
            Anchors = Anchors.Fill,
            Active = false,
            Children =
            {
                new Text("Title", TypeSize.Title) { Key = "onboarding_who", Anchors = Anchors.Top, At = new(0, -72), Size = new(1300, 130) },
                again,
                Bench.Build(),
                pages,
                Bench.Friend(),
            },
        };
    }

    private static UiNode AddCard()
    {
        var (card, plus) = (new Button(), new RoundButton("Add", Icon.Plus, RoundButton.AddSize) { Tone = Tone.Go });

        // The whole place answers, not only the button in its middle.
        plus.Clicked += card.Click;
        return new UiNode("Add child", card)
        {
            Size = new(BenchPages.PlaceWidth, ChildCard.Height),
            Children = { new UiNode("Place", new DashedPlate()) { Size = new(ChildCard.Width, ChildCard.Height), Children = { plus } } },
        };
    }
}
