/*
 * Offers controllers in three ways: on a node that a strategy or the factory supplies, on a given
 * node, or for a view that exists already. Each needs a link made before; ViewFactory throws
 * without one.
 */
using Zerin.Engine;
using Zerin.UIServices.V1.Core;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Makes controllers together with the views that they are linked with.</summary>
public interface IViewFactory
{
    void SetInjectConfig<T>(string key, string path);

    void SetInjectConfig<T>(string key, string path, string? category);

    void SetInjectConfig(Type type, string key, string path, string? category);

    string? GetInjectConfig<T>(string key);

    string? GetInjectConfig<T>(string key, string? category);

    /// <summary>
    /// Prefers the path set for the category and falls back to the one set without; null where
    /// neither is there.
    /// </summary>
    string? GetInjectConfig(Type type, string key, string? category);

    bool HasInjectConfig(Type type, string key);

    /// <summary>
    /// False for a null or empty key.
    /// </summary>
    bool HasInjectConfig(Type type, string? key, string? category);

    void AddViewStrategy(IViewStrategy strategy);

    /// <summary>The first link of a controller stays.</summary>
    LinkedViewInfo Link<TController, TView>();

    object Create(Type viewControllerType, string? viewControllerCategory, string? viewCategory);

    object Create(Type viewControllerType, Node target, string? viewControllerCategory, string? viewCategory);

    TController Create<TController>(string? viewControllerCategory, string? viewCategory);

    TController Create<TController>(Node target, string? viewControllerCategory, string? viewCategory);

    TController Create<TController, TView>(TView existingView, string? viewControllerCategory) where TView : IView;
}
