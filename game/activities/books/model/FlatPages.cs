using System.Numerics;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>Sides that lie flat on the table while this part of the book is to be seen.</summary>
public sealed class FlatPages : BookPart
{
    public required BookMesh Mesh { get; init; }

    /// <summary>Which sides, and whether they lie left of the fold.</summary>
    public required IReadOnlyList<(int Slot, bool IsLeft)> Pages { get; init; }

    public required int Order { get; init; }

    public override void Pose(string clip, float share) { }

    protected override void OnEnable() => Lay();

    // The first page is given its size only after it was shown.
    protected override void OnLateUpdate() => Lay();

    protected override void OnDisable()
    {
        foreach (var (slot, _) in Pages)
        {
            Mesh[slot]?.PutAway();
        }
    }

    private void Lay()
    {
        foreach (var (slot, isLeft) in Pages)
        {
            var corner = new Vector2(isLeft ? -BookModelTemplate.PageSize.X : 0, BookModelTemplate.PageSize.Y / 2);
            Mesh[slot]?.Lay(corner * (Node.Parent?.Scale ?? Vector2.One), Order);
        }
    }
}
