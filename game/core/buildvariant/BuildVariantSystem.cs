using System.Diagnostics.CodeAnalysis;
using App.Core.Bootloader;
using App.Core.BuildVariant;
using BuildVariant.Scripts.Data;
using Newtonsoft.Json;
using Zerin.Engine;

namespace BuildVariant.Scripts;

/// <summary>Answers what this build is made for. The start reads its file once, before anybody asks.</summary>
[SuppressMessage("Globalization", "CA1308", Justification = "The parts of a variant's name are written in lower case.")]
public static class BuildVariantSystem
{
    private const string SettingsFile = "BuildVariantSettings/build_variant_settings.json";

    private static readonly Dictionary<BuildVariantOption, string> BuildVariantOptionToString = new()
    {
        [BuildVariantOption.JaJpOstrel] = "ja-jp-ostrel",
        [BuildVariantOption.EsXaBramit] = "es-xa-bramit",
        [BuildVariantOption.EsEsTesmin] = "es-es-tesmin",
        [BuildVariantOption.ViVnVorrel] = "vi-vn-vorrel",
    };

    private static readonly Dictionary<string, BuildVariantOption> BuildVariantStringToOption =
        BuildVariantOptionToString.ToDictionary(static pair => pair.Value, static pair => pair.Key);

    private static readonly VariantColorJson DefaultBar = new() { R = 0.17f, G = 0.18f, B = 0.37f };
    private static readonly VariantColorJson DefaultText = new() { R = 1, G = 1, B = 1 };

    public static bool Initialized => Own.Initialized;

    public static BuildVariantConfigJson Config =>
        Own.Config ?? throw new InvalidOperationException($"{SettingsFile} has not been read yet.");

    /// <summary>Language, region and edition, such as "en-us-base".</summary>
    public static string FullVariant =>
        $"{Config.LanguageCode}-{Config.RegionCode}-{Config.BuildType}".ToLowerInvariant();

    /// <summary>Language and region, such as "en-US".</summary>
    public static string Locale => $"{Config.LanguageCode?.ToLowerInvariant()}-{Config.RegionCode?.ToUpperInvariant()}";

    public static string Sku => Config.Sku?.ToLowerInvariant() ?? "";

    public static BuildVariantOption FullVariantOption => GetBuildVariantOption(FullVariant);

    public static Colour WebviewBarColor => Own.WebviewBarColor;

    public static Colour WebviewTextColor => Own.WebviewTextColor;

    public static bool ShowWebviewToolbar => Config.ShowWebviewToolbar;

    private static BuildVariantState Own => Game.Current.Single<BuildVariantState>();

    public static async Task Init()
    {
        await LoadBuildVariantSettings();
        Own.WebviewBarColor = ColourOf(Config.WebviewBar ?? DefaultBar);
        Own.WebviewTextColor = ColourOf(Config.WebviewText ?? DefaultText);
        Own.Initialized = true;
    }

    public static Task LoadBuildVariantSettings()
    {
        var config = ReadSettings(Folders.Current.Shipped);
        StartOptions.Current.Adjust(config);
        Own.Config = config;
        return Task.CompletedTask;
    }

    /// <summary>For the program around the game, too: it needs no game that runs.</summary>
    public static BuildVariantConfigJson ReadSettings(Folder shipped)
    {
        var text = shipped.ReadText(SettingsFile)
            ?? throw new FileNotFoundException($"The game's own file {SettingsFile} is missing.");
        var config = JsonConvert.DeserializeObject<BuildVariantConfigJson>(text)
            ?? throw new InvalidDataException($"{SettingsFile} is empty.");
        if (config.EnvironmentConfig?.Production is null)
        {
            throw new InvalidDataException($"{SettingsFile} has no \"production\" in its \"environment_config\".");
        }

        config.AdjustTokens ??= new AdjustTokens();
        return config;
    }

    /// <summary>Whether attribution is configured.</summary>
    public static bool SupportsAdjust() => !string.IsNullOrEmpty(Config.AdjustTokens?.App);

    public static BuildVariantOption GetBuildVariantOption(string option) =>
        BuildVariantStringToOption.GetValueOrDefault(option, BuildVariantOption.Invalid);

    public static string GetBuildVariantOptionString(BuildVariantOption option) =>
        BuildVariantOptionToString.TryGetValue(option, out var text) ? text : throw new KeyNotFoundException(
            $"String not defined for option '{option}'! Add it to the 'BuildVariantOptionToString' dictionary!");

    private static Colour ColourOf(VariantColorJson colour) => new(colour.R, colour.G, colour.B);
}
