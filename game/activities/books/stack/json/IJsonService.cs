namespace Zerin.JsonServices.V1.Interfaces;

/// <summary>Records as JSON text and back. Every member is called in snake_case there.</summary>
public interface IJsonService
{
    string Serialize(object @object);

    object? Deserialize(string json, Type objectType);

    T? Deserialize<T>(string json);

    /// <summary>What is to be read as the interface is read as the class from now on.</summary>
    void MapInteropType(Type tInterface, Type tConcrete);
}
