/*
 * Thrown by Context when a type is bound twice or needed while unbound.
 */
namespace Zerin.State;

public class BindingException : Exception
{
    public BindingException() { }

    public BindingException(string message) : base(message) { }

    public BindingException(string message, Exception innerException) : base(message, innerException) { }
}
