using Zerin.Engine;

namespace App.CoreServices.Config;

/// <summary>For a table that each edition of the game has its own of.</summary>
public sealed class PrefixedPackageKeyResolutionStrategy(string? prefix = null) : IConfigKeyResolutionStrategy
{
    public string Resolve() => prefix + Application.Id;
}
