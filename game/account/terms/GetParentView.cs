using Zerin.Engine;

namespace App.TCPopup.Scripts;

/// <summary>Sends the child for a grown-up.</summary>
public sealed class GetParentView : Component
{
    public event Action? OnContinueButtonClicked;

    public required Button ContinueButton { get; init; }

    protected override void OnStart() => ContinueButton.Clicked += Continue;

    protected override void OnDestroy() => ContinueButton.Clicked -= Continue;

    private void Continue() => OnContinueButtonClicked?.Invoke();
}
