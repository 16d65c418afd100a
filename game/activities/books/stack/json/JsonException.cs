namespace Zerin.JsonServices.V1.Exceptions;

public class JsonException(string message, Exception innerException) : Exception(message, innerException);
