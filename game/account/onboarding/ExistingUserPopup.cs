using Zerin.Engine;

namespace App.Onboarding.Scripts;

/// <summary>Tells families of earlier versions that their account is still there.</summary>
public sealed class ExistingUserPopup : Component
{
    public event Action? OnDone;

    public required Button DoneButton { get; init; }

    protected override void OnEnable() => DoneButton.Clicked += TellDone;

    protected override void OnDisable() => DoneButton.Clicked -= TellDone;

    private void TellDone() => OnDone?.Invoke();
}
