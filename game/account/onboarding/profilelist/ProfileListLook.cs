using App.Account;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Onboarding.Scripts.ProfileList;

/// <summary>The look of the family's bench.</summary>
internal static class ProfileListLook
{
    public static UiNode Build()
    {
        var shelf = new UiNode("Shelf", new Row()) { Size = new(0, ChildCard.Height + (2 * Bench.RoomAround)) };
        var view = Bench.View(0, shelf);
        var list = new ProfileList
        {
            Shelf = shelf,
            View = view,
            ProfileTemplate = new("Child", static () => new UiNode("Child", new ProfileButton()) { Size = new(ProfileList.ItemWidth, ChildCard.Height) }),
            AddTemplate = new("Add child", AddCard),
        };
        var again = HearAgainButton.Make();
        return new UiNode("Profile list", list, new Greeting { Voice = "voice_who_is_playing", Again = again })
        {
            Anchors = Anchors.Fill,
            Active = false,
            Children =
            {
                new Text("Title", TypeSize.Title) { Key = "onboarding_who", Anchors = Anchors.Top, At = new(0, -72), Size = new(1300, 130) },
                again,
                Bench.Build(),
                new UiNode("Scroll", new ScrollView { Content = shelf, Horizontal = true, Vertical = false }) { Anchors = Anchors.Fill, Children = { view } },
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
            Size = new(ProfileList.ItemWidth, ChildCard.Height),
            Children = { new UiNode("Place", new DashedPlate()) { Size = new(ChildCard.Width, ChildCard.Height), Children = { plus } } },
        };
    }
}
