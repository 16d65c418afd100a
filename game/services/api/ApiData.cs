/// <summary>Where each endpoint key leads.</summary>
public readonly record struct ApiData(IReadOnlyDictionary<string, Resource> ResourceMap);
