namespace Kivo.Api;

public interface IJson
{
    string ToJsonString(object arguments);

    /// <summary>Fails with <see cref="EngineJsonDeserializingException"/>.</summary>
    T Deserialize<T>(string jsonString);
}
