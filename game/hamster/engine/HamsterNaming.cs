using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>The first meeting: the child may give its hamster a name, or keep the one it has.</summary>
internal static class HamsterNaming
{
    public const int LongestName = 20;

    private const float RestSeconds = 20;

    /// <returns>The name; never empty.</returns>
    public static async Task<string> Ask(PsHamster.HamsterInfo hamster, CancellationToken ct)
    {
        var answer = new TaskCompletionSource<string>();
        var box = new InputBox("New name", 620, 120) { At = new(0, -70) };
        var confirm = new RoundButton("Confirm name", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, 26) };
        confirm.Add(new TapMe());
        (box.Field.MaxLength, box.Field.Value) = (LongestName, hamster.Name);
        box.Field.Changed += name => confirm.Interactable = name.Trim().Length > 0;
        confirm.Clicked += () => Loop.Complete(answer, box.Field.Value.Trim());
        var popup = new Popup("Meet your hamster", new(980, 800)) { Active = false };
        popup.Panel.Children.Add(new UiNode("Hamster", new HamsterFigure { Color = hamster.Color, Unit = Screen.PixelsPerUnit }) { At = new(0, 170), Scale = new(4.2f) });
        popup.Panel.Children.Add(box);
        popup.Panel.Children.Add(confirm);
        var reminder = popup.Add(new Reminder { Seconds = RestSeconds, Say = Greet });
        box.Field.Changed += _ => reminder.Restart(); // A name has many letters.
        popup.SetParent(null);
        popup.Active = true;
        Greet();
        var name = await answer.Task.WaitAsync(ct);
        await popup.Close(ct);
        return name;

        void Greet() => Loop.Forget(Introduce(ct));
    }

    private static async Task Introduce(CancellationToken ct)
    {
        if (await Narrator.Say("voice_hamster_hello", Speakers.Pip, ct))
        {
            await Narrator.Say("voice_hamster_name", Speakers.Pip, ct);
        }
    }
}
