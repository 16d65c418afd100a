namespace Zerin.JsonServices.V1.Exceptions;

public sealed class JsonDeserializationException(string message, Exception innerException) : JsonException(message, innerException);
