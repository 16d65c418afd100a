using App.ErrorHandler.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Errors;

/// <summary>The look of the error popup. It lies over everything, the loading screen too.</summary>
public static class ErrorPopupTemplate
{
    public const string Address = "error_handler";

    public static Node Build()
    {
        var message = new Text("Message", TypeSize.TicketsOnCard) { IsForReading = true };
        var button = new PillButton("Answer", 560) { Anchors = Anchors.Bottom, At = new(0, 48) };
        button.Add(new TapMe()); // A child who can't read sits before it, too.
        var popup = new Popup("Popup", new(1080, 640), Layers.Error)
        {
            Active = false,
            Sign = new Badge("Sign", Icon.None, new Tone(Palette.TintPeach, Palette.PaperLip, Palette.Ink), 168) { Picture = "emoji_electric-plug" },
            Panel = { Children = { message.Inset(80, 104, 80, 188), button } },
        };
        var view = new ErrorHandlerView { MessageText = message.Label, ButtonText = button.Label, Button = button.Button, Background = popup };
        return new Node("ErrorHandler", view, new ErrorHandlerViewController { View = view }) { Children = { popup } };
    }
}
