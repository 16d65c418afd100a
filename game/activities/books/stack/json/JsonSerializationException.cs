namespace Zerin.JsonServices.V1.Exceptions;

public sealed class JsonSerializationException(string message, Exception innerException) : JsonException(message, innerException);
