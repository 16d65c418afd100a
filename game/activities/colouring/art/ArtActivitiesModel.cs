using Zerin.Engine;
using Zerin.State;

namespace App.ArtActivities.Scripts;

public sealed class ArtActivitiesModel(ArtActivitiesData state) : Model<ArtActivitiesData>(state)
{
    public void SetCurrentColor(Colour color)
    {
        State.CurrentColor = color;
        NotifyListeners();
    }

    public void SetCurrentTool(ActiveTool tool)
    {
        State.CurrentTool = tool;
        NotifyListeners();
    }

    /// <param name="count">Steps that can be taken back.</param>
    /// <param name="isBegun">Whether there is anything to be finished.</param>
    public void SetActionState(int count, bool isBegun)
    {
        (State.ActionCount, State.IsBegun) = (count, isBegun);
        NotifyListeners();
    }
}
