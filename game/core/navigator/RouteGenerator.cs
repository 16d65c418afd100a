using Zerin.Navigation.Items;

namespace Zerin.Navigation;

/// <summary>The pages that are opened by name. Names from the server are looked up here before they are pushed.</summary>
public class RouteGenerator
{
    public IReadOnlyDictionary<string, GeneratorNavigationItem> Routes { get; init; } =
        new Dictionary<string, GeneratorNavigationItem>();

    public GeneratorNavigationItem Find(string name) => Routes.GetValueOrDefault(name)
        ?? throw new KeyNotFoundException($"No page is called '{name}'. A game's scene names it, and is found by its line \"assembly: Scenes<...>\".");
}
