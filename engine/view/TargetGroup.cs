using System.Numerics;

namespace Zerin.Engine;

/// <summary>Several nodes that a virtual camera shows together. It follows the node of this component.</summary>
public sealed class TargetGroup : Component
{
    private readonly List<(Node Node, float Weight, float Radius)> _members = [];

    /// <summary>Everything that has to be seen, in the world.</summary>
    public Rect Extent
    {
        get
        {
            Rect? whole = null;
            var heaviest = 0f;
            foreach (var (node, weight, _) in _members)
            {
                heaviest = node.IsAlive ? MathF.Max(heaviest, weight) : heaviest;
            }

            var own = new Vector2(Node.Position.X, Node.Position.Y);
            foreach (var (node, weight, radius) in _members)
            {
                if (node.IsAlive && weight > 0)
                {
                    var place = new Vector2(node.Position.X, node.Position.Y);
                    var part = Rect.Around(place, new(2 * radius * weight / heaviest));
                    whole = whole?.Joined(part) ?? part;
                }
            }

            return whole ?? Rect.Around(own, Vector2.Zero);
        }
    }

    /// <param name="weight">How much of its radius counts, compared with the heaviest member; 0 leaves it out.</param>
    /// <param name="radius">How far around it has to be seen, in units.</param>
    public void Add(Node node, float weight, float radius) => _members.Add((node, weight, radius));

    public void Clear() => _members.Clear();

    /// <summary>Null when nothing says how much has to be seen.</summary>
    internal float? SizeToShowAll(float aspect)
    {
        var extent = Extent;
        var size = MathF.Max(extent.Height, extent.Width / aspect) / 2;
        return size > 0 ? size : null;
    }
}
