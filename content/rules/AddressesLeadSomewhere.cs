using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>Each picture and sound that an activity names stands in its own catalog or in one that is always there.</summary>
public sealed class AddressesLeadSomewhere : IRule
{
    // Music is named by a file; the game finds it by the kind of activity and the file's name.
    private const string Music = "background_music_path";

    // What a word brings along.
    private static readonly string[] Media = ["image", "audio", "video"];

    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        foreach (var (id, activity) in pack.Activities)
        {
            var file = $"activities/{id}.json";
            var catalog = ((string?)activity.SelectToken("content.catalog_paths.activity") ?? "")
                .Replace("{{version}}", "1.2", StringComparison.Ordinal).Replace("{{platform}}", "Desktop", StringComparison.Ordinal).TrimStart('/');
            if (catalog.Length > 0 && !pack.Has(catalog))
            {
                yield return new(file, "catalog_paths", $"there is no file {catalog}");
                continue;
            }

            var known = pack.AddressesIn(catalog).ToHashSet();
            foreach (var entry in activity.SelectTokens("content..*").OfType<JValue>().Where(IsAddress))
            {
                var address = NameOf(entry) == Music ? $"puzzle_{Path.GetFileNameWithoutExtension($"{entry}")}" : $"{entry}";
                if (address.Length > 0 && !known.Contains(address) && !pack.Shared.Contains(address))
                {
                    yield return new(file, entry.Path, $"no catalog has '{address}'");
                }
            }
        }
    }

    private static bool IsAddress(JValue entry) => NameOf(entry).EndsWith("_path", StringComparison.Ordinal) || Media.Contains(NameOf(entry));

    private static string NameOf(JValue entry) => (entry.Parent as JProperty)?.Name ?? "";
}
