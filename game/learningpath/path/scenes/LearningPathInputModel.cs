using Zerin.State;

namespace App.LearningPath.Scripts;

/// <summary>Asked by everything on the path before it answers a touch. Tells its listeners at every call.</summary>
public sealed class LearningPathInputModel() : Model<GameplayData>(new GameplayData())
{
    public bool AllowedInput => State.AllowedInput;

    public bool FocusOnPrize => State.FocusOnPrize;

    public void AllowGameInput()
    {
        State.AllowedInput = true;
        NotifyListeners();
    }

    public void BlockGameInput()
    {
        State.AllowedInput = false;
        NotifyListeners();
    }

    public void StartFocusingOnPrize()
    {
        State.FocusOnPrize = true;
        NotifyListeners();
    }

    public void StopFocusingOnPrize()
    {
        State.FocusOnPrize = false;
        NotifyListeners();
    }
}
