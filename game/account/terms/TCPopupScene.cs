using App.Loading;
using App.TCPopup.Scripts;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Terms;

public static class TCPopupScene
{
    public const string Name = "TCPopup";

    private static Ink Sky => Ink.Down(0, Screen.Height, Palette.TintSky, Palette.Cream);

    public static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var (getParent, policy) = (BuildGetParent(), BuildPolicy(services.Need<ApiUrl>().External.CustomerSupportUrl));
        var controller = new TCPopupController
        {
            Navigator = services.Need<Navigator>(),
            LoadingScreen = services.Need<ILoadingScreen>(),
            Api = new TCPopupApi(services.Need<IApi>(), services.Need<AccountModel>()),
            Analytic = new TCPopupAnalytic(services.Need<AnalyticService>()),
            GetParentView = getParent.Need<GetParentView>(),
            PolicyController = policy.Need<PolicyController>(),
        };
        yield return new Node("Camera", new Camera());
        yield return new UiNode("Terms", new Canvas(), new Plate { Radius = 0, Fill = Sky }, controller) { Children = { getParent, policy } };
    }

    /// <summary>What parents read, alone.</summary>
    public static IEnumerable<Node> BuildSample() =>
        [new UiNode("Terms", new Canvas(), new Plate { Radius = 0, Fill = Sky }) { Children = { BuildPolicy("https://example.org/") } }];

    private static Panel BuildGetParent()
    {
        var go = new RoundButton("Continue", Icon.Next, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, -72) };
        go.Add(new TapMe());
        return new Panel("Get a grown-up", new(1000, 700))
        {
            Radius = Corner.Panel,
            Shadow = Shadow.Popup,
            Children =
            {
                new Text("Title", TypeSize.Title) { Key = "terms_get_parent", Anchors = Anchors.Top, At = new(0, -64), Size = new(880, 130) },
                GrownUp("emoji_woman-medium-light", Palette.TintPink, -150),
                GrownUp("emoji_man-medium-dark", Palette.TintLeaf, 150),
                go,
            },
        }.With(new GetParentView { ContinueButton = go.Button });
    }

    private static Panel BuildPolicy(string customerCarePage)
    {
        var (terms, privacy, care) = (Link("Terms", "terms_terms"), Link("Privacy", "terms_privacy"), Link("Customer care", "terms_care"));
        var accept = new PillButton("Accept", 480) { Key = "terms_accept", Anchors = Anchors.Bottom, At = new(0, 56) };
        return new Panel("Policy", new(1100, 940))
        {
            Fill = Palette.Cream,
            Radius = Corner.Panel,
            Shadow = Shadow.Popup,
            Children =
            {
                new Text("Title", TypeSize.PanelTitle) { Key = "terms_title", Anchors = Anchors.Top, At = new(0, -56) },
                new Text("Text", TypeSize.Help) { Key = "terms_text", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -150), Size = new(940, 100) },
                new UiNode("Links", new Column { Spacing = 24 }) { Children = { terms, privacy, care } }.Inset(0, 266, 0, 216),
                accept,
            },
        }.With(new PolicyController
        {
            CustomerCarePage = customerCarePage,
            TermsAndConditions = terms.Button,
            PrivacyPolicy = privacy.Button,
            CustomerCare = care.Button,
            Accept = accept.Button,
        });
    }

    private static UiNode GrownUp(string picture, Colour ground, float x) =>
        new("Grown-up", new Plate { Radius = Plate.Pill, Fill = ground }) { Size = new(270), At = new(x, 0), Children = { new PictureBox("Picture", picture) { Size = new(210) } } };

    private static PillButton Link(string name, string key) => new(name, 800) { Key = key, Tone = Tone.Quiet };
}
