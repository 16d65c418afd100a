using System.Globalization;
using System.Text;

namespace Zerin.ECS.V1;

/// <summary>
/// One thing of a book: a page, a picture, a word that lights up, a turn. All that is known of it are texts, by component
/// and key. Whoever adds a component adds it for everybody.
/// </summary>
public sealed record Entity(string Uuid, Dictionary<string, Dictionary<string, string?>> Components)
{
    /// <summary>What a search answers that found nothing.</summary>
    public static readonly Entity None = new("", []);

    public bool Has(string type) => Components.ContainsKey(type);

    /// <summary>Null where there is no such component or key.</summary>
    public string? Read(string type, string key) => Components.GetValueOrDefault(type)?.GetValueOrDefault(key);

    public void Write(string type, string key, string? value)
    {
        if (!Components.TryGetValue(type, out var component))
        {
            Components[type] = component = [];
        }

        component[key] = value;
    }

    /// <exception cref="FormatException">There is no number.</exception>
    public double Number(string type, string key) =>
        double.TryParse(Read(type, key), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"'{Uuid}' needs a number as {key} of its {type}, not '{Read(type, key)}'.");

    /// <summary>Zero where nothing useful is said.</summary>
    public double NumberOrZero(string type, string key) =>
        double.TryParse(Read(type, key), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>False where nothing is said.</summary>
    public bool Flag(string type, string key) => bool.TryParse(Read(type, key), out var flag) && flag;

    public override string ToString()
    {
        var text = new StringBuilder($"{Uuid}\n");
        foreach (var (type, component) in Components)
        {
            text.Append(type).Append('\n');
            foreach (var (key, value) in component)
            {
                text.Append('\t').Append(key).Append(": ").Append(value ?? "null").Append('\n');
            }
        }

        return text.ToString();
    }
}
