using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zerin.JsonServices.V1.Core;

/// <summary>For services that send an empty array in the place of anything that is empty. Whoever reads them adds it.</summary>
public class EmptyCollectionConverter<T> : JsonConverter
{
    private bool _isReading;

    // Else it would be asked by itself, without end.
    public override bool CanRead => !_isReading;

    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType.IsAssignableFrom(typeof(T));

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var token = JToken.Load(reader);
        if (token is JArray { Count: 0 } && !objectType.IsArray)
        {
            return objectType.IsAbstract ? null : Activator.CreateInstance(objectType);
        }

        _isReading = true;
        try
        {
            return token.ToObject(objectType, serializer);
        }
        finally
        {
            _isReading = false;
        }
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotImplementedException("Unnecessary--CanWrite is false. The type will skip the converter.");
}
