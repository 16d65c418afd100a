using System.Numerics;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>Uses objects again instead of making new ones.</summary>
public class GameObjectPoolService
{
    private readonly Dictionary<NodeTemplate, Stack<Node>> _pools = [];
    private readonly Dictionary<Node, NodeTemplate> _instanceToPoolMap = [];

    /// <summary>The parent only counts for a new object; one that is used again keeps its own.</summary>
    public Node Spawn(NodeTemplate prefab, Vector3 worldPosition, float angle = 0, Node? parent = null)
    {
        if (!_pools.TryGetValue(prefab, out var available))
        {
            _pools[prefab] = available = new Stack<Node>();
        }

        Node? node = null;
        while (node is not { IsAlive: true } && available.TryPop(out node))
        {
            if (!node.IsAlive)
            {
                _instanceToPoolMap.Remove(node);
            }
        }

        node = node is { IsAlive: true } ? node : prefab.Instantiate(parent);
        node.Position = worldPosition;
        node.WorldAngle = angle;
        node.Active = true;
        _instanceToPoolMap[node] = prefab;
        return node;
    }

    /// <summary>Keeps the object for later. One that was not spawned here is destroyed.</summary>
    public void Despawn(Node spawnedObject)
    {
        if (!_instanceToPoolMap.TryGetValue(spawnedObject, out var prefab))
        {
            spawnedObject.Destroy();
            return;
        }

        spawnedObject.Active = false;
        if (!_pools[prefab].Contains(spawnedObject))
        {
            _pools[prefab].Push(spawnedObject);
        }
    }
}
