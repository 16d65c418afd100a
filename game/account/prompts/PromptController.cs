using App.Feedback.Scripts;
using App.UI.Buttons;
using App.UI.Kit;
using App.UI.ParentGate;
using Zerin.Engine;

namespace App.Account.Prompts;

/// <summary>What all questions to the parents have in common: how they appear, who is told of their end, and the parent gate.</summary>
public abstract class PromptController : Component, IPopup
{
    private readonly FlowGuard _guard = new();
    private Action? _engineFlowCompletedCallback;
    private AssetHandle<NodeTemplate> _popupRef;

    public required Popup Popup { get; init; }

    protected ParentGateOpener ParentGate { get; } = new();

    public void ShowPopup(Action? engineFlowCompletedCallback, AssetHandle<NodeTemplate> popupRef)
    {
        (_engineFlowCompletedCallback, _popupRef) = (engineFlowCompletedCallback, popupRef);
        ActivateUI();
        Popup.Active = true;
    }

    /// <summary>Connects the buttons.</summary>
    protected abstract void ActivateUI();

    /// <summary>Connects buttons that mean the same. While one answer is carried out, no other counts.</summary>
    protected void On(Func<Task> answer, params IEnumerable<Button?> buttons)
    {
        foreach (var button in buttons)
        {
            button?.Clicked += () => Loop.Forget(_guard.Run(answer));
        }
    }

    /// <summary>Connects everything that means "not now".</summary>
    protected void OnDismiss(Func<Task> answer) => On(answer, Popup.CloseButton?.Button, Popup.Background);

    /// <summary>Closes it and tells whoever waits for its end.</summary>
    protected async Task Finish()
    {
        await Popup.Hide(Token);
        _engineFlowCompletedCallback?.Invoke();
        Node.Destroy();
    }

    /// <summary>Closes it and lets the next question tell of the end.</summary>
    protected async Task HandOn(Func<Action?, Task> showNext)
    {
        await Popup.Hide(Token);
        await showNext(_engineFlowCompletedCallback);
        Node.Destroy();
    }

    protected override void OnDestroy()
    {
        ParentGate.Release();
        _popupRef.Release();
    }
}
