/*
 * Builds the five popups and registers each under the address that LoadPopup asks for. Register
 * hands over builder functions, not finished nodes, so services are looked up in GlobalContext
 * only when a builder runs. Each builder makes its own buttons and fields, has Ask put them into
 * the common panel, and wraps the popup in a node whose controller gets the same buttons. Register
 * has to run before the first of these popups is loaded.
 */
using App.Feedback.Scripts;
using App.RateThisApp.Scripts;
using App.UI.Kit;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Account.Prompts;

/// <summary>The look of the questions to the parents.</summary>
internal static class PromptTemplates
{
    private const float Width = 1160;
    /// <summary>
    /// Taken off on both sides, it leaves 1160 - 2 * 80 = 1000 for the title, the help text and the
    /// message field.
    /// </summary>
    private const float Padding = 80;
    /// <summary>
    /// Given to the input field as its MaxLength; the form itself only checks that the message
    /// isn't empty.
    /// </summary>
    private const int LongestMessage = 300;

    /// <summary>
    /// Read anew for each popup that shows it, so ApiUrl need not be there yet when Register runs.
    /// </summary>
    private static string CustomerCarePage => GlobalContext.Need<ApiUrl>().External.CustomerSupportUrl;

    public static void Register()
    {
        Add(RateThisAppUtility.RateThisAppPopupKey, RateThisApp);
        Add(FeedbackUtility.FeedbackPopupKey, Feedback);
        Add(FeedbackUtility.HelpCenterPopupKey, HelpCenter);
        Add(FeedbackUtility.FeedbackHelpCenterPopupKey, FeedbackHelpCenter);
        Add(FeedbackUtility.ConfirmationPopupKey, Confirmation);
    }

    /// <summary>
    /// The address is both the key for loading and the name of the template.
    /// </summary>
    private static void Add(string address, Func<Node> build) => Assets.Register(address, new NodeTemplate(address, build));

    private static Node RateThisApp()
    {
        // The offsets lie 460 apart and each card is 360 wide, which leaves 100 between the faces.
        var (happy, sad) = (Face("Happy", "art_face_happy", "rate_happy", -230), Face("Sad", "art_face_sad", "rate_sad", 230));
        var popup = Ask("Rate this app", 760, "rate_title", "rate_help", happy, sad);
        return new Node("Rate this app", new RateThisAppPopupController
        {
            Schedule = GlobalContext.Need<RateAppService>(),
            Analytics = new RateAppAnalytics(GlobalContext.Need<AnalyticService>()),
            Popup = popup,
            RateButton = happy.Button,
            FeedbackButton = sad.Button,
        })
        {
            Children = { popup },
        };
    }

    private static Node Feedback()
    {
        var (form, field) = MessageField();
        // The controller turns it off on activation and on again only when a send brings no
        // response.
        var failure = new Text("Failure", TypeSize.Help) { Key = "feedback_failed", IsForReading = true, Colour = Palette.CoralLip, Anchors = Anchors.Bottom, At = new(0, 196), Size = new(960, 56) };
        // The cast holds because MessageField makes Submit a PillButton; an unrelated type there
        // would throw here.
        var popup = Ask("Feedback", 820, "feedback_title", "feedback_help", field, failure, (PillButton)form.Submit);
        return new Node("Feedback", new FeedbackPopupController
        {
            Api = GlobalContext.Need<IApi>(),
            Account = GlobalContext.Need<AccountModel>(),
            Popup = popup,
            Form = form,
            Failure = failure,
        })
        {
            Children = { popup },
        };
    }

    private static Node FeedbackHelpCenter()
    {
        var (form, field) = MessageField();
        var help = new PillButton("Help centre", 480) { Key = "help_open", Tone = Tone.Quiet, Anchors = Anchors.Bottom, At = new(-260, 56) };
        // MessageField puts Send in the middle. Here it shares the row with the help button:
        // offsets of -260 and 260 lie 520 apart, and with both 480 wide a gap of 40 remains.
        form.Submit.At = new(260, 56);
        var popup = Ask("Feedback", 820, "feedback_title", "feedback_help", field, help, form.Submit);
        return new Node("Feedback and help", new FeedbackHelpCenterPopupController
        {
            Schedule = GlobalContext.Need<FeedbackService>(),
            Analytics = new FeedbackAnalytics(GlobalContext.Need<AnalyticService>()),
            CustomerCarePage = CustomerCarePage,
            Popup = popup,
            HelpCenterButton = help.Button,
            Form = form,
        })
        {
            Children = { popup },
        };
    }

    private static Node HelpCenter()
    {
        var help = new PillButton("Help centre", 560) { Key = "help_open", Anchors = Anchors.Bottom, At = new(0, 56) };
        var popup = Ask("Help", 500, "help_title", "help_text", help);
        return new Node("Help", new HelpCenterPopupController { CustomerCarePage = CustomerCarePage, Popup = popup, HelpCenterButton = help.Button })
        {
            Children = { popup },
        };
    }

    private static Node Confirmation()
    {
        var close = new PillButton("OK") { Key = "gate_ok", Anchors = Anchors.Bottom, At = new(0, 56), Sound = "" };
        var popup = Ask("Thanks", 500, "thanks_title", "thanks_text", close);
        return new Node("Thanks", new ConfirmationPopupController { Popup = popup, CloseButton = close.Button }) { Children = { popup } };
    }

    /// <summary>
    /// Builds the shared frame. Title and help are text keys, not the words themselves. The popup
    /// starts inactive because ShowPopup turns it on only after calling the controller's
    /// ActivateUI.
    /// </summary>
    private static Popup Ask(string name, float height, string title, string help, params IEnumerable<Node> content)
    {
        var popup = new Popup(name, new(Width, height))
        {
            Active = false,
            CloseButton = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" },
            Panel =
            {
                Fill = Palette.Cream,
                Children =
                {
                    new Text("Title", TypeSize.PanelTitle) { Key = title, Anchors = Anchors.Top, At = new(0, -72), Size = new(Width - (2 * Padding), 84) },
                    new Text("Text", TypeSize.Help) { Key = help, IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -164), Size = new(Width - (2 * Padding), 100) },
                },
            },
        };
        // Content follows the title and the help text among the children, in the order the caller
        // lists it.
        foreach (var node in content)
        {
            popup.Panel.Children.Add(node);
        }

        return popup;
    }

    private static CardButton Face(string name, string picture, string key, float x) => new(name, new(360, 360))
    {
        Anchors = Anchors.Bottom,
        At = new(x, 80),
        Face =
        {
            Children =
            {
                new PictureBox("Picture", picture) { At = new(0, 36), Size = new(200) },
                new Text("Text", TypeSize.SmallestWord) { Key = key, Anchors = Anchors.Bottom, At = new(0, 24), Size = new(320, 56) },
            },
        },
    };

    /// <summary>
    /// Returns the form and the field apart because MessageForm is no node. The caller must add
    /// both the field and form.Submit to its popup, or the parent can't write or send.
    /// </summary>
    private static (MessageForm Form, UiNode Field) MessageField()
    {
        var input = InputBox.ForMessage("Message", new(Width - (2 * Padding), 300));
        (input.At, input.Field.MaxLength) = (new(0, -10), LongestMessage);
        var length = new Text("Length", TypeSize.Smallest) { Colour = Palette.SoftInk, Align = TextAlign.Right, Anchors = Anchors.BottomRight, At = new(-24, 12), Size = new(160, 44) };
        // Nothing is connected yet: the counter and the Send button follow the input only after
        // the controller calls Activate.
        var form = new MessageForm
        {
            Input = input,
            MessageLength = length.Label,
            Submit = new PillButton("Send", 480) { Key = "feedback_send", Anchors = Anchors.Bottom, At = new(0, 56) },
        };
        // As a child of the input, the counter comes along when a caller adds the field.
        input.Children.Add(length);
        return (form, input);
    }
}
