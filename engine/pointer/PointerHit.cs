namespace Zerin.Engine;

/// <summary>A thing under the pointer.</summary>
/// <param name="SortingOrder">Of its canvas or picture. The sorting layer counts first.</param>
/// <param name="Depth">How many of the things there lie behind it.</param>
public readonly record struct PointerHit(Node Node, int SortingOrder, int Depth);
