namespace Zerin.UIServices.V1.Exceptions;

public sealed class MissingViewControllerLinkException(Type viewControllerType, string? viewControllerCategory, string? viewCategory)
    : Exception($"{viewControllerType} has no view.")
{
    public Type ViewControllerType { get; } = viewControllerType;

    public string? ViewControllerCategory { get; } = viewControllerCategory;

    public string? ViewCategory { get; } = viewCategory;
}
