namespace Zerin.TorvikIoc.Core.V1.Exceptions;

public sealed class TypeCategoryAlreadyBoundException(Type bindingType, object category)
    : TypeAlreadyBoundException(bindingType, $"Type {bindingType} was already bound with category {category} by the container!")
{
    public object Category { get; } = category;
}
