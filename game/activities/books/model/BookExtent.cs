using System.Numerics;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>How much room the open book takes, with a little around it.</summary>
public sealed class BookExtent : Component
{
    /// <summary>In units of the book's model.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>The lower left corner in the book's world.</summary>
    public Vector3 Min => new(-Half, 0);

    public Vector3 Max => new(Half, 0);

    public Vector3 Centre => Vector3.Zero;

    private Vector2 Half => Size / 2 * (Node.Parent?.Scale ?? Vector2.One);
}
