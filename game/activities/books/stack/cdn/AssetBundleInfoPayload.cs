namespace Zerin.CDNServices.V1.Payloads;

/// <summary>Lies beside a bundle of which the manifest knows no version.</summary>
public sealed record AssetBundleInfoPayload(string? Name, string? Crc, bool IsPermanent);
