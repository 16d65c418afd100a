namespace Zerin.JsonServices.V1.Core;

public sealed class EmptyCollectionConverter : EmptyCollectionConverter<Dictionary<string, object>>;
