using Zerin.Engine;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Knows on what node a view is to stand that has none yet.</summary>
public interface IViewStrategy
{
    Node Create(Type viewType, string? viewCategory);

    bool CanCreate(Type viewType, string viewCategory);
}
