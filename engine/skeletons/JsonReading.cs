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

    /// <summary>Keys as arrays: the time, a value of so many numbers, and, if it is not the usual one, the way that leads to it.</summary>
    public static Keys<T> Keys<T>(
        this JsonElement owner, string name, int size, Func<JsonElement, T> read, Func<T, T, float, T> mix) =>
        new([.. owner.Items(name).Select(key => (key[0].GetSingle(), read(key), EaseOf(key, size + 1)))], mix);

    public static Vector2 PairOf(JsonElement key) => new(key[1].GetSingle(), key[2].GetSingle());

    // Limbs gather speed and lose it again, so that is what a key without a word of its own means.
    private static Ease EaseOf(JsonElement key, int place) =>
        key.GetArrayLength() <= place ? Ease.SineInOut
        : Enum.TryParse<Ease>(key[place].GetString(), out var ease) ? ease
        : throw new FormatException($"there is no ease '{key[place]}'");
}
