namespace Zerin.CDNServices.V1.Exceptions;

public sealed class ManifestValueMissingException(string message) : Exception(message);
