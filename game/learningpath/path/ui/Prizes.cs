using System.Numerics;
using Zerin.Engine;

namespace App.LearningPath.Scripts.UI;

/// <summary>Puts chests onto the path.</summary>
public sealed class Prizes : Component
{
    private const float VerticalOffset = 0.25f;
    private const float Depth = -5;

    public required NodeTemplate ChestTemplate { get; init; }

    public Chest GetChest(Vector3 pos)
    {
        var chest = ChestTemplate.Instantiate<Chest>(Node);
        chest.Node.Position = new(pos.X, pos.Y + VerticalOffset, Depth);
        return chest;
    }
}
