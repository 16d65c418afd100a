using Newtonsoft.Json;
using Zerin.Engine;

namespace Zerin.JsonServices.V1.Core;

/// <summary>Reads interfaces as the classes that stand for them.</summary>
public sealed class InterfaceTypeConverter : JsonConverter
{
    private readonly Dictionary<Type, Type> _abstractTypes = [];

    /// <summary>One for all services.</summary>
    public static InterfaceTypeConverter Converter => Game.Current.Single<InterfaceTypeConverter>();

    public override bool CanWrite => false;

    public static void Map(Type abstractType, Type concreteType) => Converter._abstractTypes[abstractType] = concreteType;

    public static void Map<T1, T2>() => Map(typeof(T1), typeof(T2));

    public static bool HasMapping(Type abstractType) => GetMappedType(abstractType) is not null;

    public static Type? GetMappedType(Type abstractType) => Converter._abstractTypes.GetValueOrDefault(abstractType);

    public override bool CanConvert(Type objectType) => objectType.IsInterface && HasMapping(DefinitionOf(objectType));

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        var mapped = _abstractTypes[DefinitionOf(objectType)];
        return serializer.Deserialize(reader, objectType.IsGenericType ? mapped.MakeGenericType(objectType.GetGenericArguments()) : mapped);
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    private static Type DefinitionOf(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;
}
