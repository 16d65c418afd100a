using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Something that is done to every new view, or to those of one kind, before its controller sees it.</summary>
public interface IViewInjectionRule
{
    void Execute(IContainer container, IView view);
}
