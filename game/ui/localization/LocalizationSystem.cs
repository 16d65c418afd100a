using App.Core.Bootloader;
using App.UI.Kit;
using App.UI.Localization;
using Newtonsoft.Json;
using Zerin.Engine;

namespace Localization.Scripts;

/// <summary>
/// Turns keys into texts of the chosen language. Each table also has the English texts, so English needs no table of its
/// own. The choice outlives a restart of the game.
/// </summary>
public static class LocalizationSystem
{
    private const string SettingsFolder = "LocalizationSettings";

    private static readonly Dictionary<LocalizationOption, string> Codes = new()
    {
        [LocalizationOption.JaJp] = "ja-jp",
        [LocalizationOption.EsXa] = "es-xa",
        [LocalizationOption.EsEs] = "es-es",
        [LocalizationOption.EnUs] = "en-us",
        [LocalizationOption.ViVn] = "vi-vn",
    };

    public enum Language
    {
        UsEn = 0,
        LocalizedText = 1,
    }

    /// <summary>Texts have to be read anew.</summary>
    public static event Action? Changed
    {
        add => Own.Changed += value;
        remove => Own.Changed -= value;
    }

    public static Language SelectedLanguage
    {
        get => Own.Selected;
        set
        {
            Own.Selected = value;
            Own.TellChanged();
        }
    }

    /// <summary>The code of the language in which texts are shown now.</summary>
    public static string SpokenLanguage => SelectedLanguage == Language.LocalizedText && Own.Loaded is { } loaded ? Codes[loaded.Option] : Codes[LocalizationOption.EnUs];

    public static bool Initialized => Own.Loaded is not null;

    public static LocalizationConfigJson Config => Own.Loaded?.Config ?? new();

    /// <summary>The language has fonts of its own, which take the place of those in the scenes.</summary>
    public static bool UseFonts => Own.Loaded is { UsesFonts: true };

    public static Font? LocalizedFont => Own.Loaded?.ChildFont;

    public static Font? LocalizedParentFont => Own.Loaded?.ParentFont;

    private static Table Own => Game.Current.Single<Table>();

    /// <summary>Loads the letters of the game and the language of this computer, or else the one that the build begins with.</summary>
    public static async Task Init()
    {
        var config = ReadConfig("localization_settings");
        await Fonts.Load();
        var own = FindCode(StartOptions.Current.Language);
        if (own is not null && own != config.LanguageCode && Folders.Current.Shipped.Exists($"{SettingsFolder}/{own}_config.json"))
        {
            config = ReadConfig($"{own}_config");
        }

        Own.Replace(await LoadedLanguage.Load(GetLocalizationOption(config.LanguageCode), config));
    }

    /// <summary>Unknown codes change nothing. When the language can't be loaded this fails, and the old one stays.</summary>
    public static async Task ChangeToTargetLanguage(string languageCode)
    {
        if (FindCode(languageCode) is not { } code)
        {
            return;
        }

        var option = GetLocalizationOption(code);
        if (option != LocalizationOption.EnUs && option != Own.Loaded?.Option)
        {
            Own.Replace(await LoadedLanguage.Load(option, ReadConfig($"{code}_config")));
        }

        SelectedLanguage = option == LocalizationOption.EnUs ? Language.UsEn : Language.LocalizedText;
    }

    /// <summary>
    /// Null when there is no such text. A key like "12-title" that is missing takes the text of "12".
    /// </summary>
    public static string? GetLocalizedValue(string? key)
    {
        if (Own.Loaded is not { } language || key is null)
        {
            return "";
        }

        var texts = SelectedLanguage == Language.UsEn ? language.English : language.Localized;
        return texts.GetValueOrDefault(key) ?? texts.GetValueOrDefault(key.Split('-')[0]);
    }

    /// <summary>"Parent" for texts that parents read.</summary>
    public static string? GetLocalizedFont(string? key) =>
        Own.Loaded is { } language && key is not null ? language.FontClasses.GetValueOrDefault(key) : "";

    public static void ToggleLanguage() =>
        SelectedLanguage = SelectedLanguage == Language.LocalizedText ? Language.UsEn : Language.LocalizedText;

    public static string GetLocalizationOptionString(LocalizationOption option) => Codes.GetValueOrDefault(option, "");

    public static LocalizationOption GetLocalizationOption(string languageCode) =>
        Codes.FirstOrDefault(pair => pair.Value == languageCode).Key;

    /// <summary>Reads the loaded table again.</summary>
    public static void UpdateTranslationValues()
    {
        Own.Loaded?.ReadTable();
        Own.TellChanged();
    }

    /// <summary>Whoever speaks English somewhere else understands the English that the game has.</summary>
    private static string? FindCode(string wanted) =>
        Codes.Values.FirstOrDefault(code => code.Equals(wanted, StringComparison.OrdinalIgnoreCase)) ??
        Codes.Values.FirstOrDefault(code => wanted.Length > 1 && code.Split('-')[0].Equals(wanted.Split('-')[0], StringComparison.OrdinalIgnoreCase) &&
            Folders.Current.Shipped.Exists($"{SettingsFolder}/{code}_config.json"));

    private static LocalizationConfigJson ReadConfig(string name)
    {
        var file = $"{SettingsFolder}/{name}.json";
        var text = Folders.Current.Shipped.ReadText(file) ?? throw new FileNotFoundException($"The language settings '{file}' are missing.");
        return JsonConvert.DeserializeObject<LocalizationConfigJson>(text)
            ?? throw new InvalidDataException($"The language settings '{file}' are empty.");
    }

    private sealed class Table : IDisposable
    {
        public Table() => Game.Current.Quitting += Dispose;

        public event Action? Changed;

        public LoadedLanguage? Loaded { get; private set; }

        public Language Selected { get; set; } = Language.LocalizedText;

        public void Replace(LoadedLanguage language)
        {
            Loaded?.Release();
            Loaded = language;
            TellChanged();
        }

        public void TellChanged() => Changed?.Invoke();

        public void Dispose() => Loaded?.Release();
    }
}
