using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Onboarding.ProfileForm;

/// <summary>
/// Lets the form be filled in without a mouse: Tab and Enter lead from one field to the next and at last to the done
/// button, the arrows choose.
/// </summary>
internal sealed class FormKeys : Component
{
    private const float LineWidth = 7;
    private const float UsualLineWidth = 3;
    private const int Nowhere = -1;

    private int _current;
    private double _shownAt;

    public required TextField First { get; init; }
    public required IReadOnlyList<Chooser> Choosers { get; init; }
    public required RoundButton DoneButton { get; init; }

    // The field can't take the keyboard before it is switched on itself.
    protected override void OnEnable() => (_current, _shownAt) = (Nowhere, Time.Now);

    // After the fields, which take what was typed just before.
    protected override void OnLateUpdate()
    {
        if (Popup.IsAnyOpen)
        {
            _current = Nowhere;
            return;
        }

        // The second tap of a double click takes the keyboard away.
        var isJustShown = Time.Now - _shownAt < Motion.SecondTapSeconds;
        if (_current == Nowhere || (First.HasFocus && _current != 0) || (isJustShown && _current == 0))
        {
            Show(0);
        }

        if (Keyboard.WentDown(Key.Enter) && DoneButton.Active)
        {
            DoneButton.Button.Click();
        }
        else if (Keyboard.WentDown(Key.Tab) || Keyboard.WentDown(Key.Enter))
        {
            Show((_current + 1) % (Choosers.Count + 1));
        }
        else if (_current > 0)
        {
            Choose((Keyboard.WentDown(Key.Down) ? 1 : 0) - (Keyboard.WentDown(Key.Up) ? 1 : 0));
        }
    }

    private void Choose(int step)
    {
        var chooser = Choosers[_current - 1];
        var next = chooser.Value == 0 && step > 0 ? Math.Max(chooser.FirstSeen, step) : chooser.Value + step;
        chooser.Value = Math.Clamp(next, 0, chooser.Options.Count - 1);
    }

    private void Show(int place)
    {
        _current = place;
        if (place == 0)
        {
            First.TakeFocus();
        }
        else
        {
            First.DropFocus();
        }

        for (var i = 0; i < Choosers.Count; i++)
        {
            var plate = Choosers[i].Need<Plate>();
            (plate.Border, plate.BorderWidth) = i + 1 == place ? (Palette.Sky, LineWidth) : (Palette.Line, UsualLineWidth);
        }
    }
}
