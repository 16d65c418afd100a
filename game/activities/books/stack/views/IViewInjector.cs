/*
 * Prepares a view for use: ViewFactory calls Inject before the view's Init and before its
 * controller is made.
 */
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.UIServices.V1.Interfaces;

public interface IViewInjector
{
    void AddInjectionRule<T>(IViewInjectionRule rule);

    void AddInjectionRule(IViewInjectionRule rule);

    void RemoveInjectionRules<T>();

    void RemoveInjectionRules();

    void Inject(IContainer container, IViewFactory viewFactory, Type viewType, IView viewObject, string? viewCategory);
}
