using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

/// <summary>All that a container has bound to one type.</summary>
public sealed class BindingCollection
{
    private readonly List<IBinding> _bindings = [];

    public IEnumerable<IBinding> All => _bindings;

    public void Add(IBinding binding) => _bindings.Add(binding);

    /// <summary>The first of that category; without one, the first that has none.</summary>
    public IBinding? GetBindingWithCategory(object? category) => _bindings.Find(binding => Equals(category, binding.Category));

    public void Dissolve()
    {
        _bindings.ForEach(static binding => binding.Dissolve());
        _bindings.Clear();
    }
}
