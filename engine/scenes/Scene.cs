namespace Zerin.Engine;

/// <summary>One screen of the game: the roots that its builder made. Only one is active at a time.</summary>
public sealed class Scene
{
    private readonly List<Node> _roots = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    public static Scene Active => Game.Current.Scenes.Active;

    /// <summary>The roots of the active scene.</summary>
    public static IReadOnlyList<Node> Roots => Active._roots;

    internal List<Node> OwnRoots => _roots;

    /// <summary>Names a scene and how it is built. The order of registration is its index.</summary>
    public static void Register(string name, Func<IEnumerable<Node>> build) => Game.Current.Scenes.Register(name, build);

    /// <summary>Asks for a change at the end of this step. Of several requests in one step only the last counts.</summary>
    public static void Load(string name) => Game.Current.Scenes.Request(name);

    public static void Load(int index) => Game.Current.Scenes.Request(index);

    /// <summary>All that can be loaded, in the order of registration.</summary>
    public static IReadOnlyList<string> Names => Game.Current.Scenes.Names;

    public static bool Exists(string name) => Game.Current.Scenes.Exists(name);

    /// <summary>Takes a root out of its scene, so that it stays through all changes.</summary>
    public static void KeepAcrossLoads(Node root) => Game.Current.Scenes.Keep(root);

    /// <summary>An active node by its exact name, kept ones included.</summary>
    public static Node? Find(string name) =>
        Game.Current.Scenes.Everything(alsoInactive: false).FirstOrDefault(node => node.Name == name);

    public static IReadOnlyList<T> FindAll<T>(bool alsoInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in Game.Current.Scenes.AllRoots)
        {
            root.AddAllBelow(found, alsoInactive);
        }

        return found;
    }
}
