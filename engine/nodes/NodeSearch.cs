namespace Zerin.Engine;

/// <summary>Ways to find nodes and components above and below a node.</summary>
public static class NodeSearch
{
    /// <summary>The first one on this node or below it: itself first, then branch by branch.</summary>
    public static T? GetBelow<T>(this Node node, bool alsoInactive = false) where T : class =>
        node.GetAllBelow<T>(alsoInactive).FirstOrDefault();

    public static IEnumerable<T> GetAllBelow<T>(this Node node, bool alsoInactive = false) where T : class =>
        node.Branch(alsoInactive).SelectMany(static found => found.GetAll<T>());

    /// <summary>The nearest one on this node or above it.</summary>
    public static T? GetAbove<T>(this Node node) where T : class
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>This node and everything below, each parent before its children.</summary>
    public static IEnumerable<Node> Branch(this Node node, bool alsoInactive = true)
    {
        if (!alsoInactive && !node.ActiveInTree)
        {
            yield break;
        }

        yield return node;
        for (var i = 0; i < node.Children.Count; i++)
        {
            foreach (var below in node.Children[i].Branch(alsoInactive))
            {
                yield return below;
            }
        }
    }

    /// <summary>The node at a path such as "panel/title" below this one.</summary>
    public static Node? Find(this Node node, string path)
    {
        var found = node;
        foreach (var name in path.Split('/'))
        {
            found = found?.Children.FirstOrDefault(child => child.Name == name);
        }

        return found;
    }
}
