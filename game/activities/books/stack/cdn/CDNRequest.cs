using Zerin.CDNServices.V1.Interfaces;

namespace Zerin.CDNServices.V1.Core;

public sealed record CDNRequest(string Path, string Key, IReadOnlyDictionary<string, string>? Variables = null) : ICDNRequest;
