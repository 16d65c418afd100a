/*
 * Converts JSON with Newtonsoft.Json and turns its reading errors into the one exception that
 * Api.RequestJson catches.
 */
using Newtonsoft.Json;

namespace Kivo.Api;

public class EngineJsonUtil : IJson
{
    public string ToJsonString(object arguments) => JsonConvert.SerializeObject(arguments);

    public T Deserialize<T>(string jsonString)
    {
        try
        {
            // An empty text or a bare null gives no object; throwing a JsonException here sends
            // that case through the catch below.
            return JsonConvert.DeserializeObject<T>(jsonString) ?? throw new JsonSerializationException("The text holds no object.");
        }
        catch (JsonException e)
        {
            throw new EngineJsonDeserializingException($"The engine's JSON reader can't read this text: {jsonString}", e);
        }
    }
}
