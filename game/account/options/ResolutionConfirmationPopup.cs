/*
 * Counts down while the player decides on a new window size, and runs one of two callbacks.
 * Initialize must come before OpenPopup, as it stores the callbacks and connects the buttons. Both
 * buttons and the timeout go through Answer, while a disabled component reverts by itself. The
 * flag _isAsking is shared by these paths and lets one opening have one answer.
 */
using System.Globalization;
using App.UI.Kit;
using Localization.Scripts;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>Asks whether the new size is to be kept. No answer within ten seconds, or the end of the scene, means no.</summary>
public sealed class ResolutionConfirmationPopup : Component
{
    private const float TimeToDisplaySeconds = 10;

    private Action? _confirmAction;
    private Action? _revertAction;
    private float _secondsLeft;
    private bool _isAsking;

    public required Button ConfirmButton { get; init; }
    public required Button RevertButton { get; init; }
    public required Popup Popup { get; init; }
    public required Label RevertingMessageText { get; init; }

    /// <summary>Holds "[#]" where the seconds stand.</summary>
    public required LocalizedString RevertingMessageLocalizedString { get; init; }

    /// <summary>
    /// Call it once: each call adds the click handlers again.
    /// </summary>
    public void Initialize(Action confirmAction, Action revertAction)
    {
        (_confirmAction, _revertAction) = (confirmAction, revertAction);
        ConfirmButton.Clicked += Confirm;
        RevertButton.Clicked += Revert;
    }

    public void OpenPopup()
    {
        _secondsLeft = TimeToDisplaySeconds;
        _isAsking = true;
        ShowSecondsLeft();
        Popup.Active = true;
    }

    public void ClosePopup()
    {
        _isAsking = false;
        Loop.Forget(Popup.Hide(Token));
    }

    public void Confirm() => Answer(_confirmAction);

    public void Revert() => Answer(_revertAction);

    protected override void OnUpdate()
    {
        if (!_isAsking)
        {
            return;
        }

        _secondsLeft -= Time.DeltaTime;
        ShowSecondsLeft();
        if (_secondsLeft <= 0)
        {
            Revert();
        }
    }

    protected override void OnDisable()
    {
        if (_isAsking)
        {
            // Cleared before the callback, so that a later Answer finds nothing open.
            _isAsking = false;
            _revertAction?.Invoke();
        }
    }

    private void Answer(Action? action)
    {
        // A second tap while it closes has nothing left to answer.
        if (_isAsking)
        {
            action?.Invoke();
            ClosePopup();
        }
    }

    /// <summary>
    /// Rounds up and stops at zero: 9.2 seconds left shows 10, 0.3 shows 1 and -0.01 shows 0.
    /// </summary>
    private void ShowSecondsLeft() => RevertingMessageText.Text = RevertingMessageLocalizedString.Value.Replace(
        "[#]", MathF.Max(0, MathF.Ceiling(_secondsLeft)).ToString(CultureInfo.CurrentCulture), StringComparison.Ordinal);
}
