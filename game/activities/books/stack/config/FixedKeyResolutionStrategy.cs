namespace App.CoreServices.Config;

public sealed class FixedKeyResolutionStrategy(string? key) : IConfigKeyResolutionStrategy
{
    public string Resolve() => key ?? "";
}
