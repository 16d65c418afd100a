using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.JsonServices.V1.Interfaces;

namespace Zerin.JsonServices.V1.Core;

public sealed class DynamicObjectConverter(IJsonService jsonService) : JsonConverter
{
    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(IDynamicObject);

    /// <summary>A service that has nothing to say sends an empty array in the place of an object.</summary>
    public override object ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer) =>
        new DynamicObject(JToken.Load(reader) as JObject, jsonService);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
