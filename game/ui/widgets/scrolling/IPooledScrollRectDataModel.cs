namespace Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

/// <summary>What one item shows.</summary>
public interface IPooledScrollRectDataModel;
