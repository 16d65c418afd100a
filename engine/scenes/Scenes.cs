namespace Zerin.Engine;

/// <summary>Knows how each scene is built and changes from one to the next at the end of a step.</summary>
internal sealed class Scenes
{
    private readonly List<(string Name, Func<IEnumerable<Node>> Build)> _registered = [];
    private readonly List<Node> _kept = [];
    private string? _requested;

    public Scene Active { get; private set; } = new("");

    /// <summary>True in the step that built a scene, which is not drawn before its own first start and update.</summary>
    public bool HasJustChanged { get; private set; }

    public void Register(string name, Func<IEnumerable<Node>> build)
    {
        if (Exists(name))
        {
            throw new InvalidOperationException($"A scene '{name}' is registered already.");
        }

        _registered.Add((name, build));
    }

    public IReadOnlyList<string> Names => [.. _registered.Select(static scene => scene.Name)];

    public bool Exists(string name) => _registered.Exists(scene => scene.Name == name);

    public void Request(string name) => _requested = Exists(name)
        ? name
        : throw new ArgumentException($"There is no scene '{name}'.", nameof(name));

    public void Request(int index) => Request(_registered[index].Name);

    public void ChangeIfAsked()
    {
        HasJustChanged = false;
        if (_requested is not { } name)
        {
            return;
        }

        _requested = null;
        HasJustChanged = true;
        while (Active.OwnRoots is [.., var last])
        {
            last.DestroyNow();
            DropRoot(last); // One that a builder gave a second time was dead before.
        }

        Active = new Scene(name);
        Guard.Run(Build, name, $"the building of scene '{name}'");
    }

    public void AddRoot(Node node) => Active.OwnRoots.Add(node);

    public void DropRoot(Node node)
    {
        Active.OwnRoots.Remove(node);
        _kept.Remove(node);
    }

    public void Keep(Node node)
    {
        if (node.Parent is not null)
        {
            node.SetParent(null);
        }

        if (Active.OwnRoots.Remove(node))
        {
            _kept.Add(node);
        }
    }

    public IEnumerable<Node> Everything(bool alsoInactive) =>
        _kept.Concat(Active.OwnRoots).ToArray().SelectMany(root => root.Branch(alsoInactive));

    public IEnumerable<Node> AllRoots => _kept.Concat(Active.OwnRoots);

    public void DestroyAll()
    {
        foreach (var root in AllRoots.Reverse().ToArray())
        {
            root.DestroyNow();
        }
    }

    private void Build(string name)
    {
        var roots = _registered.Find(scene => scene.Name == name).Build().ToArray();
        // All roots stand before the first one is created, so that they can find each other.
        foreach (var root in roots)
        {
            Active.OwnRoots.Add(root);
            root.SetInTree(true);
        }

        foreach (var root in roots)
        {
            root.RefreshActivity();
        }
    }
}
