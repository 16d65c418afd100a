using System.Numerics;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Books.Modes;

/// <summary>The book itself is the largest button. A green one beside its title does the same.</summary>
public static class MenuTemplate
{
    private const string TapTheBook = OwnMedia.TapBook;
    private const float SecondsUntilCalled = 4;

    public static UiNode Build()
    {
        var parts = new MenuParts
        {
            Landscape = MakeLayout("Landscape", new(new(0.2f, 0.12f), new(0.52f, 0.88f)), new(new(0.54f, 0.1f), new(0.98f, 0.9f))),
            Portrait = MakeLayout("Portrait", new(new(0.35f, 0.4f), new(0.65f, 0.95f)), new(new(0.3f, 0.02f), new(0.7f, 0.38f))),
        };
        var call = new Reminder { Seconds = SecondsUntilCalled, Say = static () => Loop.Forget(Narrator.Say(TapTheBook, Application.RunToken)) };
        return new UiNode("ECSBookPlayerActionPageUI", new Canvas { SortingLayer = Layers.Default, Order = 210 }, new CanvasGroup(), parts, call)
        {
            Children = { parts.Landscape.Root, parts.Portrait.Root },
        };
    }

    private static MenuLayout MakeLayout(string name, Anchors coverPlace, Anchors contentPlace)
    {
        var cover = new Button();
        var title = new Text("BookTitle", TypeSize.Title) { Anchors = Anchors.Centre, At = new(0, 130), Size = new(760, 330) };
        var read = new RoundButton("ReadToMe", Icon.Play, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Centre, At = new(0, -150) };
        read.Add(new TapMe());
        var withPause = new RoundButton("ReadWithPause", Icon.Pause, RoundButton.ArrowSize) { Anchors = Anchors.Centre, At = new(200, -150), Active = false };
        var alone = new RoundButton("ICanReadIt", Icon.Next, RoundButton.ArrowSize) { Anchors = Anchors.Centre, At = new(-200, -150), Active = false };
        var group = new CanvasGroup();
        var content = new UiNode("Content", group) { Anchors = contentPlace, Size = Vector2.Zero, Children = { title, read, withPause, alone } };
        var picture = new UiNode("BookCover", new Image(), cover) { Anchors = coverPlace, Size = Vector2.Zero };
        var root = new UiNode(name) { Anchors = Anchors.Fill, Active = false, Children = { picture, content } };
        return new(root, group, content, title, cover, read, withPause, alone);
    }
}
