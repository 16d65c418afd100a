/*
 * Reports that a controller was asked for whose type isn't linked to a view; ViewFactory logs this
 * and then throws it.
 */
namespace Zerin.UIServices.V1.Exceptions;

public sealed class MissingViewControllerLinkException : Exception
{
    public MissingViewControllerLinkException(string message) : base(message) { }

    public MissingViewControllerLinkException(string message, Exception innerException) : base(message, innerException) { }

    public MissingViewControllerLinkException(Type viewControllerType, string? viewControllerCategory, string? viewCategory)
        : base($"{viewControllerType} has no view.") =>
        (ViewControllerType, ViewControllerCategory, ViewCategory) = (viewControllerType, viewControllerCategory, viewCategory);

    /// <summary>
    /// Null when the exception is made from a message; only the constructor that takes the type
    /// fills it.
    /// </summary>
    public Type? ViewControllerType { get; }

    public string? ViewControllerCategory { get; }

    public string? ViewCategory { get; }
}
