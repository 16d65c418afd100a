namespace Zerin.CDNServices.V1.Exceptions;

/// <summary>What has no version can't be kept.</summary>
public sealed class MissingChecksumException(string message) : Exception(message);
