namespace Zerin.Promises.V1.Core.Exceptions;

public class PromiseException : Exception
{
    public PromiseException() { }

    public PromiseException(string message) : base(message) { }

    public PromiseException(string message, Exception innerException) : base(message, innerException) { }
}
