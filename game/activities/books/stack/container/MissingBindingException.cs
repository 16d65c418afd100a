namespace Zerin.TorvikIoc.Core.V1.Exceptions;

public sealed class MissingBindingException(Type bindingType, object? category)
    : Exception($"No binding found for type {bindingType} and category {category}. Did you forget to bind the type?")
{
    public Type BindingType { get; } = bindingType;
}
