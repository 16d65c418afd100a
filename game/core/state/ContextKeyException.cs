/*
 * Thrown by GlobalContext when a key is already taken, or unknown on lookup or removal.
 */
namespace Zerin.State;

public class ContextKeyException : Exception
{
    public ContextKeyException() { }

    public ContextKeyException(string message) : base(message) { }

    public ContextKeyException(string message, Exception innerException) : base(message, innerException) { }
}
