using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>A question to the parents over the running game.</summary>
public interface IPopup
{
    /// <param name="engineFlowCompletedCallback">Called once, when this question and those that follow from it are answered.</param>
    /// <param name="popupRef">What it was made from. The popup lets go of it at its end.</param>
    void ShowPopup(Action? engineFlowCompletedCallback, AssetHandle<NodeTemplate> popupRef);
}
