using App.Account;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Onboarding.Scripts.ProfileList;

/// <summary>The look of the family's bench.</summary>
internal static class ProfileListLook
{
    private const float BenchTop = 736;
    private const float BenchInset = 90;
    private const float ToysMiddle = -BenchTop + 50;
    private const float ShadowRoom = 60;

    /// <summary>Cards beyond it are reached by dragging.</summary>
    public static float BenchWidth => Screen.Width - (2 * BenchInset);

    public static UiNode Build()
    {
        const float ViewHeight = ChildCard.Height + (2 * ShadowRoom);
        var shelf = new UiNode("Shelf", new Row { Align = Anchors.Centre }) { Size = new(0, ViewHeight) };
        var view = new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Top, At = new(0, -(BenchTop - ChildCard.Height - ShadowRoom)), Size = new(0, ViewHeight), Children = { shelf } };
        return new UiNode("Profile list", new ProfileList
        {
            Shelf = shelf,
            View = view,
            ProfileTemplate = new("Child", static () => new UiNode("Child", new ProfileButton()) { Size = new(ProfileList.ItemWidth, ChildCard.Height) }),
            AddTemplate = new("Add child", AddCard),
        })
        {
            Anchors = Anchors.Fill,
            Active = false,
            Children =
            {
                new Text("Title", TypeSize.Title) { Key = "onboarding_who", Anchors = Anchors.Top, At = new(0, -72), Size = new(1300, 130) },
                new UiNode("Bench", new BenchDrawing()) { Anchors = Anchors.TopEdge, At = new(0, -BenchTop), Size = new(-2 * BenchInset, 214) },
                new PictureBox("Bear", "emoji_teddy-bear") { Size = new(104) }.PlacedAt(Anchors.TopLeft, new(140, ToysMiddle)),
                new PictureBox("Plant", "emoji_potted-plant") { Size = new(104) }.PlacedAt(Anchors.TopRight, new(-144, ToysMiddle)),
                new UiNode("Scroll", new ScrollView { Content = shelf, Horizontal = true, Vertical = false }) { Anchors = Anchors.Fill, Children = { view } },
                Friend(),
            },
        };
    }

    /// <summary>The character, which stands before the bench and waves.</summary>
    private static UiNode Friend() => new("Friend", new GroundShadow())
    {
        Anchors = Anchors.BottomRight,
        At = new(-420, 24),
        Size = new(200, 34),
        Children = { new UiNode("Character", new CharacterFigure { Animation = "WavingHello" }) { Anchors = Anchors.Bottom, At = new(0, 12), Size = new(267, 300) } },
    };

    private static UiNode AddCard()
    {
        var (card, plus) = (new Button(), new RoundButton("Add", Icon.Plus, RoundButton.AddSize) { Tone = Tone.Go });
        plus.Add(new TapMe());

        // The whole place answers, not only the button in its middle.
        plus.Clicked += card.Click;
        return new UiNode("Add child", card)
        {
            Size = new(ProfileList.ItemWidth, ChildCard.Height),
            Children = { new UiNode("Place", new DashedPlate()) { Size = new(ChildCard.Width, ChildCard.Height), Children = { plus } } },
        };
    }
}
