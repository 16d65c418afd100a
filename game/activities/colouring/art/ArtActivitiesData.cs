using Zerin.Engine;
using Zerin.State;

namespace App.ArtActivities.Scripts;

public sealed class ArtActivitiesData : State
{
    public Colour CurrentColor { get; set; } = new(0, 0, 0, 0);

    public ActiveTool CurrentTool { get; set; } = ActiveTool.Marker;

    /// <summary>Steps that can be taken back.</summary>
    public int ActionCount { get; set; }

    /// <summary>Something was painted since the picture was empty.</summary>
    public bool IsBegun { get; set; }
}
