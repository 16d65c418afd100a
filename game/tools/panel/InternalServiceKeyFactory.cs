using BuildVariant.Scripts;
using Newtonsoft.Json;
using Zerin.Engine;

namespace App.DebugMenu;

/// <summary>The keys of the internal service, which come with a build. They are neither shown nor logged.</summary>
internal static class InternalServiceKeyFactory
{
    private static ApiKeysConfigJson? _keys;

    /// <summary>Empty where the build has none.</summary>
    public static string GetLoginToken(string url)
    {
        _keys ??= Read();
        return url switch
        {
            _ when url.Contains("stg", StringComparison.Ordinal) => _keys?.StagingKey,
            _ when url.Contains("dev", StringComparison.Ordinal) || url.Contains("qat", StringComparison.Ordinal) => _keys?.DevKey,
            _ => _keys?.ProdKey,
        } ?? "";
    }

    private static ApiKeysConfigJson? Read() =>
        Folders.Current.Shipped.ReadText($"InternalServiceApiKeys/{BuildVariantSystem.Config.RegionCode}_api_keys.json") is { } text
            ? JsonConvert.DeserializeObject<ApiKeysConfigJson>(text)
            : null;

    private sealed record ApiKeysConfigJson(
        [property: JsonProperty("prod_key")] string? ProdKey,
        [property: JsonProperty("staging_key")] string? StagingKey,
        [property: JsonProperty("dev_key")] string? DevKey);
}
