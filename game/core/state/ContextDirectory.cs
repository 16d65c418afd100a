using Zerin.State;

namespace App.Core.State;

/// <summary>The contexts of one running game.</summary>
internal sealed class ContextDirectory
{
    public Context Context { get; } = new();

    public Dictionary<string, Context> Named { get; } = [];
}
