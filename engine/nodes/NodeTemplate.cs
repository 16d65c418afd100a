using System.Numerics;

namespace Zerin.Engine;

/// <summary>Something that can be made again and again: a builder in C#, and the changes made to it since.</summary>
public sealed class NodeTemplate(string name, Func<Node> build)
{
    private readonly List<Action<Node>> _edits = [];

    public string Name { get; } = name;

    /// <summary>Changes every copy made from now on.</summary>
    public void Edit(Action<Node> edit) => _edits.Add(edit);

    /// <summary>
    /// Makes a copy, whose components have been created when this returns. With a parent the template's own placement
    /// is kept; without one the copy becomes a root of the active scene. A position is a place in the world.
    /// </summary>
    public Node Instantiate(Node? parent = null, Vector3? position = null)
    {
        var copy = build();
        copy.Name = $"{Name}(Clone)";
        foreach (var edit in _edits)
        {
            edit(copy);
        }

        if (position is { } place)
        {
            copy.LocalPosition = parent is null
                ? place
                : new(parent.WorldToLocal(new(place.X, place.Y)), place.Z - parent.Depth);
        }

        copy.SetParent(parent, keepWorld: false);

        return copy;
    }

    /// <summary>Makes a copy and gives the known component of its root.</summary>
    public T Instantiate<T>(Node? parent = null, Vector3? position = null) where T : class =>
        Instantiate(parent, position).Need<T>();
}
