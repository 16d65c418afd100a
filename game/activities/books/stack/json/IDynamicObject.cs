namespace Zerin.JsonServices.V1.Interfaces;

/// <summary>A part of a text whose type is decided later.</summary>
public interface IDynamicObject
{
    object? ToObject(Type type);

    T? ToObject<T>();
}
