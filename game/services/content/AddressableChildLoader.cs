using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>Fills its node with copies of templates, one after the other, so that a scene only names their addresses.</summary>
public sealed class AddressableChildLoader : Component
{
    private readonly List<(AssetHandle<NodeTemplate> Handle, Node Instance)> _children = [];

    // Of the run that fills the node now. A load that ends later than its run gives back what it got.
    private object? _run;

    public required IReadOnlyList<string> ChildGameObjectsToLoad { get; init; }

    /// <summary>Whether every address has been tried.</summary>
    public bool Instantiated { get; private set; }

    protected override void OnStart()
    {
        if (Node.Children.Count > 0)
        {
            Log.Warning($"--- {Node.Name} already has child objects. Take them out of the scene; they are loaded. ---");
        }

        InstantiateChildren();
    }

    protected override void OnDestroy() => DestroyChildren();

    public void InstantiateChildren()
    {
        if (_run is null && !Instantiated && ChildGameObjectsToLoad.Count > 0)
        {
            _run = new object();
            Loop.Forget(Fill(_run));
        }
    }

    public void DestroyChildren()
    {
        _run = null;
        Instantiated = false;
        foreach (var (handle, instance) in _children)
        {
            instance.Destroy();
            handle.Release();
        }

        _children.Clear();
    }

    /// <summary>Also destroys children that come from elsewhere.</summary>
    public void HardDestroyChildren()
    {
        DestroyChildren();
        foreach (var child in Node.Children.Reverse().ToArray())
        {
            child.Destroy();
        }
    }

    private async Task Fill(object run)
    {
        foreach (var address in ChildGameObjectsToLoad.Where(static address => address.Length > 0))
        {
            var handle = await AddressableHelpers.GetAssetByAddress<NodeTemplate>(address);
            if (_run != run)
            {
                handle.Release();
                return;
            }

            if (handle.Result is { } template)
            {
                _children.Add((handle, template.Instantiate(Node)));
            }
        }

        _run = null;
        Instantiated = true;
    }
}
