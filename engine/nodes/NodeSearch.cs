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
        var open = new Stack<(Node Parent, int Next)>(16);
        open.Push((node, 0));
        while (open.TryPop(out var place))
        {
            var (parent, next) = place;
            if (next < parent.Children.Count)
            {
                open.Push((parent, next + 1));
                var child = parent.Children[next];
                if (alsoInactive || child.ActiveInTree)
                {
                    yield return child;
                    open.Push((child, 0));
                }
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

    /// <summary>For whole scenes, which are searched many times a step: makes no object for each node.</summary>
    internal static void AddAllBelow<T>(this Node node, List<T> found, bool alsoInactive) where T : class
    {
        if (!alsoInactive && !node.ActiveInTree)
        {
            return;
        }

        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is T component)
            {
                found.Add(component);
            }
        }

        for (var i = 0; i < node.Children.Count; i++)
        {
            node.Children[i].AddAllBelow(found, alsoInactive);
        }
    }
}
