using Zerin.Engine;

namespace App.Puzzles.Scripts.Gameplay;

/// <summary>Says which piece of the board a node shows.</summary>
public sealed class DraggableData : Component
{
    public int Id { get; set; }
}
