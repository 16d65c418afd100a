using ContentPack.Building;
using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>
/// Each picture, sound and video that an activity names stands in one of its own catalogs or in one that is always there.
/// What is named by its place is a file of the pack.
/// </summary>
public sealed class AddressesLeadSomewhere : IRule
{
    // Music is named by a file; the game finds it by the kind of activity and the file's name.
    private const string Music = "background_music_path";

    // How the names end under which contents keep them, such as "inactivity_audio", "image_path" or "welcome_videos".
    private static readonly string[] Kinds = ["path", "image", "audio", "video"];

    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        foreach (var (id, activity) in pack.Activities)
        {
            var file = $"activities/{id}.json";
            var catalogs = activity.SelectTokens("content.catalog_paths.*").Select(static path => PlaceOf($"{path}")).Where(static path => path.Length > 0).ToArray();
            if (catalogs.FirstOrDefault(catalog => !pack.Has(catalog)) is { } missing)
            {
                yield return new(file, "catalog_paths", $"there is no file {missing}");
                continue;
            }

            var known = catalogs.SelectMany(pack.AddressesIn).Concat(pack.Shared).ToHashSet();
            foreach (var entry in activity.SelectTokens("content..*").OfType<JValue>().Where(static entry => entry is { Type: JTokenType.String } && $"{entry}".Length > 0 && IsAddress(entry)))
            {
                var address = NameOf(entry) == Music ? $"puzzle_{Path.GetFileNameWithoutExtension($"{entry}")}" : $"{entry}";
                if (address.StartsWith('/') ? !pack.Has(PlaceOf(address)) : !known.Contains(address))
                {
                    yield return new(file, entry.Path, address.StartsWith('/') ? $"there is no file {address}" : $"no catalog has '{address}'");
                }
            }
        }
    }

    private static string PlaceOf(string path) => path.Replace("{{version}}/{{platform}}", CatalogSheet.Edition, StringComparison.Ordinal).TrimStart('/');

    /// <summary>A choice such as "NORMAL" is none, whatever its entry is called.</summary>
    private static bool IsAddress(JValue entry) => !$"{entry}".All(char.IsAsciiLetterUpper) && Kinds.Contains(NameOf(entry).Split('_')[^1].TrimEnd('s'));

    /// <summary>Of the entry, or of the list in which it stands.</summary>
    private static string NameOf(JValue entry) => ((entry.Parent as JArray)?.Parent as JProperty ?? entry.Parent as JProperty)?.Name ?? "";
}
