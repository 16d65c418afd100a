/*
 * Builds a controller and its view as a pair, and keeps paths by view type, key and category for
 * injection. Link must come first; Create then looks up the link, takes or makes a node and has a
 * container resolve the view on it. Each way to create ends in Join, which injects the view, runs
 * its Init, makes the controller and hands it the view, in that order.
 */
using Zerin.Engine;
using Zerin.LogServices.Interfaces.V1.Interfaces;
using Zerin.TorvikIoc.Core.V1;
using Zerin.TorvikIoc.Core.V1.Interfaces;
using Zerin.UIServices.V1.Exceptions;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class ViewFactory(IViewInjector viewInjector, IContainer container, ILogService? logService) : IViewFactory
{
    private readonly Dictionary<Type, LinkedViewInfo> _linkedBindings = [];
    /// <summary>
    /// Paths that hold for any category; GetInjectConfig falls back to them when the table below
    /// has none.
    /// </summary>
    private readonly Dictionary<(Type View, string Key), string> _defaultViewConfigPaths = [];
    private readonly Dictionary<(Type View, string Category, string Key), string> _viewConfigPaths = [];
    private readonly List<IViewStrategy> _viewStrategies = [];

    /// <summary>
    /// A later call replaces the path, whereas the overloads with a category keep the first.
    /// </summary>
    public void SetInjectConfig<T>(string key, string path) => _defaultViewConfigPaths[(typeof(T), key)] = path;

    public void SetInjectConfig<T>(string key, string path, string? category) => SetInjectConfig(typeof(T), key, path, category);

    /// <summary>What is there already stays.</summary>
    public void SetInjectConfig(Type type, string key, string path, string? category) => _viewConfigPaths.TryAdd((type, category ?? "", key), path);

    public string? GetInjectConfig<T>(string key) => _defaultViewConfigPaths.GetValueOrDefault((typeof(T), key));

    public string? GetInjectConfig<T>(string key, string? category) => GetInjectConfig(typeof(T), key, category);

    /// <summary>
    /// With "panel/title" as default and "head/title" for the category "small", asking for "small"
    /// gives "head/title" and a category without a path of its own gives "panel/title". A null
    /// category counts as an empty one.
    /// </summary>
    public string? GetInjectConfig(Type type, string key, string? category) =>
        _viewConfigPaths.GetValueOrDefault((type, category ?? "", key)) ?? _defaultViewConfigPaths.GetValueOrDefault((type, key));

    public bool HasInjectConfig(Type type, string key) => _defaultViewConfigPaths.ContainsKey((type, key));

    public bool HasInjectConfig(Type type, string? key, string? category) =>
        !string.IsNullOrEmpty(key) && (_viewConfigPaths.ContainsKey((type, category ?? "", key)) || HasInjectConfig(type, key));

    public void AddViewStrategy(IViewStrategy strategy)
    {
        if (!_viewStrategies.Contains(strategy))
        {
            _viewStrategies.Add(strategy);
        }
    }

    public LinkedViewInfo Link<TController, TView>()
    {
        if (!_linkedBindings.TryGetValue(typeof(TController), out var link))
        {
            link = new(typeof(TController), typeof(TView));
            _linkedBindings[typeof(TController)] = link;
        }

        // Create reads this same object later, so a call to Scoped on it holds for controllers
        // made afterwards.
        return link;
    }

    public object Create(Type viewControllerType, string? viewControllerCategory, string? viewCategory)
    {
        // Looked up first, so that a missing link throws before a node is made.
        var link = FindLink(viewControllerType, viewControllerCategory, viewCategory);
        // Of several fitting strategies the one added first wins; without any, the view gets a
        // bare node.
        var strategy = _viewStrategies.Find(strategy => strategy.CanCreate(link.ViewType, viewCategory ?? ""));
        var target = strategy?.Create(link.ViewType, viewCategory) ?? new Node();
        target.Name = viewControllerType.Name;
        target.SetParent(target.Parent);
        return Create(link, target, viewControllerCategory, viewCategory);
    }

    public object Create(Type viewControllerType, Node target, string? viewControllerCategory, string? viewCategory) =>
        Create(FindLink(viewControllerType, viewControllerCategory, viewCategory), target, viewControllerCategory, viewCategory);

    public TController Create<TController>(string? viewControllerCategory, string? viewCategory) =>
        (TController)Create(typeof(TController), viewControllerCategory, viewCategory);

    public TController Create<TController>(Node target, string? viewControllerCategory, string? viewCategory) =>
        (TController)Create(typeof(TController), target, viewControllerCategory, viewCategory);

    public TController Create<TController, TView>(TView existingView, string? viewControllerCategory) where TView : IView
    {
        // The view is given, so the link serves only to choose the container; injection goes by
        // TView, not by the linked view type.
        var home = ContainerOf(FindLink(typeof(TController), viewControllerCategory, null));
        return (TController)Join(home, typeof(TView), existingView, null, () => home.ResolveWithCategory<TController>(existingView.SceneNode, viewControllerCategory)!);
    }

    private object Create(LinkedViewInfo link, Node target, string? viewControllerCategory, string? viewCategory)
    {
        var home = ContainerOf(link);
        var view = (IView)home.ResolveWithCategory(link.ViewType, target, viewCategory);
        return Join(home, link.ViewType, view, viewCategory, () => home.ResolveWithCategory(link.ViewControllerType, target, viewControllerCategory));
    }

    /// <summary>
    /// The controller comes as a function so that it isn't made until the view is injected and its
    /// Init has run.
    /// </summary>
    private object Join(IContainer home, Type viewType, IView view, string? viewCategory, Func<object> makeController)
    {
        viewInjector.Inject(home, this, viewType, view, viewCategory);
        view.Init();
        var controller = (IViewController)makeController();
        controller.OnViewSetup(view);
        return controller;
    }

    private LinkedViewInfo FindLink(Type viewControllerType, string? viewControllerCategory, string? viewCategory)
    {
        if (_linkedBindings.TryGetValue(viewControllerType, out var link))
        {
            return link;
        }

        logService?.FatalFormat(null, "ViewFactory: No linking found for type {0}", viewControllerType);
        throw new MissingViewControllerLinkException(viewControllerType, viewControllerCategory, viewCategory);
    }

    /// <summary>
    /// A container set by Scoped goes first, then that of the context named by type, then the
    /// factory's own. Where no such context is found, the choice falls through to the last.
    /// </summary>
    private IContainer ContainerOf(LinkedViewInfo link) =>
        link.ResolvingContainer ??
        (link.ResolvingContextType is { } type ? Context.GetContext(type)?.Container : null) ??
        container;
}
