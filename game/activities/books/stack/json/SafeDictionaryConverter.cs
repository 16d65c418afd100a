using System.Collections;
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zerin.JsonServices.V1.Core;

/// <summary>Keeps the keys of maps as they are, and takes an empty array for a map that is missing.</summary>
public sealed class SafeDictionaryConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => typeof(IDictionary).IsAssignableFrom(objectType);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var token = JToken.Load(reader);
        if (token is JArray)
        {
            return null;
        }

        var map = (IDictionary)Activator.CreateInstance(objectType)!; // A map that is written to has a constructor.
        var types = objectType.GetGenericArguments();
        foreach (var property in (token as JObject)?.Properties() ?? [])
        {
            map[ConvertKey(types[0], property.Name)] = ConvertValue(types[1], property.Value, serializer);
        }

        return map;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        writer.WriteStartObject();
        foreach (DictionaryEntry entry in (IDictionary)value!) // Null is written before anybody is asked.
        {
            writer.WritePropertyName(Convert.ToString(entry.Key, CultureInfo.InvariantCulture) ?? "");
            serializer.Serialize(writer, entry.Value);
        }

        writer.WriteEndObject();
    }

    private static object ConvertKey(Type keyType, string key) =>
        keyType.IsEnum ? Enum.Parse(keyType, key) : Convert.ChangeType(key, keyType, CultureInfo.InvariantCulture);

    private static object? ConvertValue(Type valueType, JToken value, JsonSerializer serializer) =>
        valueType.IsEnum ? Enum.Parse(valueType, value.ToString()) : value.ToObject(valueType, serializer);
}
