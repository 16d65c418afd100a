/*
 * Builds the scene that sends a child for a grown-up and shows the terms: a camera, then a canvas
 * with one panel for each of the two. Every button is made first, then handed to GetParentView or
 * PolicyController, and both of these go to TCPopupController on the canvas. Build is an iterator,
 * so nothing exists until its result is enumerated, and each enumeration makes new nodes.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.TCPopup.Scripts;

public static class TCPopupScene
{
    public const string Name = "TCPopup";

    public static IEnumerable<Node> Build()
    {
        var go = new RoundButton("Continue", Icon.Next, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, -72) };
        go.Add(new TapMe());
        // This instance is both given to the controller and put on the first panel. Two separate
        // ones would leave the controller with a view outside the scene; the same holds for the
        // policy below.
        var getParent = new GetParentView { ContinueButton = go.Button };
        var (terms, privacy, care) = (Link("Terms", "terms_terms"), Link("Privacy", "terms_privacy"), Link("Customer care", "terms_care"));
        var accept = new PillButton("Accept", 480) { Key = "terms_accept", Anchors = Anchors.Bottom, At = new(0, 48) };
        var policy = new PolicyController
        {
            TermsAndConditions = terms.Button,
            PrivacyPolicy = privacy.Button,
            CustomerCare = care.Button,
            Accept = accept.Button,
        };
        yield return new Node("Camera", new Camera());
        // The colours run over the screen's height as it is when the canvas is built.
        yield return new UiNode("Terms", new Canvas(), new Plate { Radius = 0, Fill = Ink.Down(0, Screen.Height, Palette.TintSky, Palette.Cream) }, new TCPopupController
        {
            GetParentView = getParent,
            PolicyController = policy,
        })
        {
            // In the policy panel the text ends at 150 + 100 = 250 below the top, which is where
            // the inset lets the links begin; its 180 at the other end keeps them clear of the
            // accept button.
            Children =
            {
                new Panel("Get a grown-up", new(1000, 700))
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
                }.With(getParent),
                new Panel("Policy", new(1100, 860))
                {
                    Fill = Palette.Cream,
                    Radius = Corner.Panel,
                    Shadow = Shadow.Popup,
                    Children =
                    {
                        new Text("Title", TypeSize.PanelTitle) { Key = "terms_title", Anchors = Anchors.Top, At = new(0, -56) },
                        new Text("Text", TypeSize.Help) { Key = "terms_text", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -150), Size = new(940, 100) },
                        new UiNode("Links", new Column { Spacing = 24 }) { Children = { terms, privacy, care } }.Inset(0, 250, 0, 180),
                        accept,
                    },
                }.With(policy),
            },
        };
    }

    /// <summary>
    /// Two of these stand at -150 and 150: centres 300 apart and discs 270 wide leave a gap of 30.
    /// The picture is 60 smaller than its disc, so the ground shows around it.
    /// </summary>
    private static UiNode GrownUp(string picture, Colour ground, float x) =>
        new("Grown-up", new Plate { Radius = Plate.Pill, Fill = ground }) { Size = new(270), At = new(x, 0), Children = { new PictureBox("Picture", picture) { Size = new(210) } } };

    private static PillButton Link(string name, string key) => new(name, 800) { Key = key, Tone = Tone.Quiet };
}
