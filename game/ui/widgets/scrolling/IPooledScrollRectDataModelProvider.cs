namespace Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

/// <summary>Knows how long a list is.</summary>
public interface IPooledScrollRectDataModelProvider
{
    int NumItems { get; }
}
