namespace Zerin.Navigation.Items;

/// <summary>An entry of the route table.</summary>
public abstract class GeneratorNavigationItem : NavigationItem;
