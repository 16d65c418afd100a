using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.JsonServices.V1.Exceptions;
using Zerin.JsonServices.V1.Interfaces;

namespace Zerin.JsonServices.V1.Core;

public sealed class JsonService : IJsonService
{
    private readonly JsonSerializerSettings _serializerSettings;

    public JsonService() => _serializerSettings = new()
    {
        Converters = { InterfaceTypeConverter.Converter, new DynamicObjectConverter(this), new SafeDictionaryConverter() },
        ContractResolver = new JsonContractResolver(),
    };

    public string Serialize(object @object)
    {
        try
        {
            return JsonConvert.SerializeObject(@object, _serializerSettings);
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            throw new Exceptions.JsonSerializationException(e.Message, e);
        }
    }

    public object? Deserialize(string json, Type objectType) => Read(() => JsonConvert.DeserializeObject(json, objectType, _serializerSettings));

    public T? Deserialize<T>(string json) => Read(() => JsonConvert.DeserializeObject<T>(json, _serializerSettings));

    /// <exception cref="InvalidCastException">The text is no object.</exception>
    public IDynamicObject Deserialize(string json) => Read(() => new DynamicObject((JObject)JToken.Parse(json), this));

    public IDynamicObject FromObject(object @object) => Read(() => new DynamicObject(JObject.FromObject(@object, JsonSerializer.Create(_serializerSettings)), this));

    public void MapInteropType(Type tInterface, Type tConcrete) => InterfaceTypeConverter.Map(tInterface, tConcrete);

    public void MapInteropType<TInferface, TConcrete>() => MapInteropType(typeof(TInferface), typeof(TConcrete));

    private static T Read<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            throw new JsonDeserializationException(e.Message, e);
        }
    }
}
