/*
 * LoadConfig fetches a table as a text asset and keeps it with the running game, and
 * GetAddressFromConfig then looks addresses up in it. Await the load before the first lookup, or
 * the lookup logs an error and returns the address unchanged.
 */
using Newtonsoft.Json;
using Zerin.Engine;

namespace Zerin.AssetManagement;

/// <summary>Tables of the content that say which address stands for another, such as a word's picture.</summary>
public static class AddressableMapping
{
    public const string VocabWordsImages = "addressable_config_vocab_words_images";

    private static Dictionary<string, Dictionary<string, string>> Mapping => Game.Current.Single<Tables>().ByKey;

    /// <summary>Reads a table once. Without it addresses stand for themselves.</summary>
    public static async Task LoadConfig(string configKey)
    {
        if (Mapping.ContainsKey(configKey))
        {
            return;
        }

        var handle = await AddressableHelpers.GetAssetByAddress<TextAsset>(configKey);
        try
        {
            if (handle.Result is { } config)
            {
                // A text of null counts as a loaded, empty table. A failed load or unreadable text
                // stores nothing, so the next call tries again.
                Mapping[configKey] = JsonConvert.DeserializeObject<Dictionary<string, string>>(config.Text) ?? [];
            }
        }
        catch (JsonException e)
        {
            Log.Error($"The table '{configKey}' can't be read: {e.Message}");
        }
        finally
        {
            // The parsed table holds its own strings and no longer needs the asset.
            handle.Release();
        }
    }

    public static string? GetAddressFromConfig(string? configKey, string? address)
    {
        if (configKey is null || address is null)
        {
            return null;
        }

        if (Mapping.TryGetValue(configKey, out var table))
        {
            // With a table of cat to cat_picture, cat gives cat_picture and dog, which has no
            // entry, gives dog without an error.
            return table.GetValueOrDefault(address, address);
        }

        Log.Error($"AddressableMapping: Config not loaded for key '{configKey}'");
        return address;
    }

    private sealed class Tables
    {
        public Dictionary<string, Dictionary<string, string>> ByKey { get; } = [];
    }
}
