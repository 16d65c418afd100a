using System.Numerics;
using System.Text.Json;

namespace Zerin.Engine;

/// <summary>Short ways to read optional members of a JSON object.</summary>
internal static class JsonReading
{
    public static IEnumerable<JsonProperty> Members(this JsonElement owner, string name) =>
        owner.TryGetProperty(name, out var found) ? found.EnumerateObject() : [];

    public static IEnumerable<JsonElement> Items(this JsonElement owner, string name) =>
        owner.TryGetProperty(name, out var found) ? found.EnumerateArray() : [];

    public static string? Text(this JsonElement owner, string name) =>
        owner.TryGetProperty(name, out var found) ? found.GetString() : null;

    public static float Number(this JsonElement owner, string name, float otherwise = 0) =>
        owner.TryGetProperty(name, out var found) ? found.GetSingle() : otherwise;

    public static Vector2 Pair(this JsonElement owner, string name, Vector2 otherwise = default) =>
        owner.TryGetProperty(name, out var found) ? new(found[0].GetSingle(), found[1].GetSingle()) : otherwise;
}
