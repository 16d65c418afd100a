/*
 * Lays out the message popup and puts a PopupView on it, which PopupController asks for when it
 * makes an instance. Texts and icon stay empty here; the view fills them once its streams are
 * bound.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Popups;

/// <summary>The look of a message with one button, for <see cref="PopupController"/>.</summary>
public static class MessagePopupTemplate
{
    public const string Address = "message_popup";

    public static Node Build()
    {
        // Each part starts below the one before: the icon ends at 48 + 190 = 238, the title runs
        // from 250 to 340, the message from 340 to 490.
        var title = new Text("Title", TypeSize.PanelTitle) { Anchors = Anchors.Top, At = new(0, -250), Size = new(860, 90) };
        var message = new Text("Message", TypeSize.SmallestWord) { IsForReading = true, Anchors = Anchors.Top, At = new(0, -340), Size = new(860, 150) };
        var icon = new Image { TakesPointer = false };
        var ok = new RoundButton("OK", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, -72) };
        var view = new PopupView { Title = title.Label, Message = message.Label, Icon = icon };
        ok.Clicked += view.SubmitButtonClicked;
        return new Popup("Message", new(1000, 680))
        {
            Panel = { Children = { new UiNode("Icon", icon) { Anchors = Anchors.Top, At = new(0, -48), Size = new(190) }, title, message, ok } },
        }.With(view);
    }
}
