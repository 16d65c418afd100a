using System.Collections;

namespace Zerin.Engine;

/// <summary>The children of a node, in drawing order.</summary>
public sealed class NodeList : IReadOnlyList<Node>
{
    private readonly Node _owner;
    private readonly List<Node> _nodes = [];

    internal NodeList(Node owner) => _owner = owner;

    public int Count => _nodes.Count;
    public Node this[int index] => _nodes[index];

    /// <summary>Adds a child that keeps its local place.</summary>
    public void Add(Node child) => child.SetParent(_owner, keepWorld: false);

    public void Add(IEnumerable<Node> children)
    {
        foreach (var child in children)
        {
            Add(child);
        }
    }

    public int IndexOf(Node child) => _nodes.IndexOf(child);

    public List<Node>.Enumerator GetEnumerator() => _nodes.GetEnumerator();
    IEnumerator<Node> IEnumerable<Node>.GetEnumerator() => _nodes.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => _nodes.GetEnumerator();

    internal void Append(Node child) => _nodes.Add(child);

    internal void Drop(Node child) => _nodes.Remove(child);

    internal void Move(Node child, int index)
    {
        // A destroyed child still knows its parent, but doesn't come back.
        if (_nodes.Remove(child))
        {
            _nodes.Insert(Math.Clamp(index, 0, _nodes.Count), child);
            Picture.Changed();
        }
    }
}
