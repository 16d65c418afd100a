using Zerin.Engine;

namespace BuildVariant.Scripts;

/// <summary>Keeps its node in the scene only in the given editions.</summary>
public sealed class VariantOnlyObject : Component
{
    private HashSet<BuildVariantOption> _options = [];
    private bool _initialized;

    public required IReadOnlyList<BuildVariantOption> EnabledOptions { get; init; }

    public bool ShouldBeActive
    {
        get
        {
            Init();
            return _options.Contains(BuildVariantSystem.FullVariantOption);
        }
    }

    protected override void OnStart() => Node.Active = ShouldBeActive;

    public void Init()
    {
        if (!_initialized)
        {
            _options = [.. EnabledOptions];
            _initialized = true;
        }
    }
}
