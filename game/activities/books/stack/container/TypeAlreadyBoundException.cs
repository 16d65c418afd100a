namespace Zerin.TorvikIoc.Core.V1.Exceptions;

public class TypeAlreadyBoundException : Exception
{
    public TypeAlreadyBoundException(Type bindingType) : this(bindingType, $"Type {bindingType} was already bound by the container!") { }

    public TypeAlreadyBoundException(Type bindingType, string message) : base(message) => BindingType = bindingType;

    public Type BindingType { get; }
}
