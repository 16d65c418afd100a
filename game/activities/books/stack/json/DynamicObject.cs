using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.JsonServices.V1.Interfaces;

namespace Zerin.JsonServices.V1.Core;

public sealed class DynamicObject(JObject? jObject, IJsonService jsonService) : IDynamicObject
{
    public object? ToObject(Type type) => jObject is null ? null : jsonService.Deserialize(jObject.ToString(Formatting.None), type);

    public T? ToObject<T>() => jObject is null ? default : jsonService.Deserialize<T>(jObject.ToString(Formatting.None));
}
