using App.Activities.Frame.Celebration;
using App.Hamster.Engine;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>The hamster has eaten and dances. The green button leads to the next maze; a child that closes it can look at its own.</summary>
internal static class HamsterVictoryScreen
{
    private const float FigureScale = 4.6f;

    private static readonly string[] Messages = ["Awesome!", "Excellent!", "Great job!", "Nice job!", "Nice!", "Great!", "Amazing!"];

    /// <returns>Whether the child wants the next maze at once.</returns>
    public static async Task<bool> Show(PsHamster.Color color, CancellationToken ct)
    {
        var goOn = new TaskCompletionSource<bool>();
        var next = new RoundButton("Next maze", Icon.Next, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, 26) };
        next.Add(new TapMe());
        next.Clicked += () => Loop.Complete(goOn, true);
        var hamster = new HamsterFigure { Color = color, Unit = Screen.PixelsPerUnit };
        var popup = new Popup("Solved", new(900, 800)) { Active = false, CloseButton = new RoundButton("Look at it", Icon.Close, RoundButton.CloseSize) { Sound = "" } };
        popup.CloseButton.Clicked += () => Loop.Complete(goOn, false);
        popup.Background.Clicked += () => Loop.Complete(goOn, false);
        popup.Panel.Children.Add(new Text("Praise", TypeSize.Title) { Words = Variety.OneOf(Messages) ?? "", Anchors = Anchors.Top, At = new(0, -46) });
        popup.Panel.Children.Add(new UiNode("Hamster", hamster) { At = new(0, -10), Scale = new(FigureScale) });
        popup.Panel.Children.Add(next);
        popup.SetParent(null);
        var confetti = new UiNode("Confetti", new Canvas { SortingLayer = Layers.Popup, Order = 5 }) { Children = { Confetti.Rain() } };
        confetti.SetParent(null);
        popup.Active = true;
        hamster.Cheer(float.MaxValue);
        UiSounds.Play("sound_cheer");
        var wantsNext = await goOn.Task.WaitAsync(ct);
        confetti.Destroy();
        await popup.Close(ct);
        return wantsNext;
    }
}
