namespace Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

/// <summary>Also has the list itself, for whoever fills the items.</summary>
public interface IPooledScrollRectDataModelProvider<out TModel> : IPooledScrollRectDataModelProvider
    where TModel : IPooledScrollRectDataModel
{
    TModel GetModel(int index);
}
