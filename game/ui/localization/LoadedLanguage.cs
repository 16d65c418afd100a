using Localization.Scripts;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.UI.Localization;

/// <summary>The texts and fonts of one language. Made as a whole, so that a failed load changes nothing.</summary>
internal sealed class LoadedLanguage
{
    private readonly LocalizationLoader _loader = new();
    private AssetHandle<Font> _childFont;
    private AssetHandle<Font> _parentFont;

    private LoadedLanguage(LocalizationOption option, LocalizationConfigJson config) => (Option, Config) = (option, config);

    public LocalizationOption Option { get; }
    public LocalizationConfigJson Config { get; }
    public bool UsesFonts => !string.IsNullOrEmpty(Config.FontCode);
    public Font? ChildFont => _childFont.Result;
    public Font? ParentFont => _parentFont.Result;
    public IReadOnlyDictionary<string, string> English { get; private set; } = new Dictionary<string, string>();
    public IReadOnlyDictionary<string, string> Localized { get; private set; } = new Dictionary<string, string>();

    /// <summary>Who reads a text: "Parent", or anything else for children.</summary>
    public IReadOnlyDictionary<string, string> FontClasses { get; private set; } = new Dictionary<string, string>();

    public static async Task<LoadedLanguage> Load(LocalizationOption option, LocalizationConfigJson config)
    {
        var language = new LoadedLanguage(option, config);
        await language._loader.LoadTranslations(config);
        language.ReadTable();
        if (language.UsesFonts)
        {
            language._childFont = await AddressableHelpers.GetAssetByAddress<Font>($"child_font_{config.FontCode}");
            language._parentFont = await AddressableHelpers.GetAssetByAddress<Font>($"parent_font_{config.FontCode}");
        }

        return language;
    }

    public void ReadTable()
    {
        English = _loader.GetTranslationValues("en");
        Localized = _loader.GetTranslationValues("lt");
        FontClasses = _loader.GetTranslationValues("Child/Parent-Facing");
    }

    public void Release()
    {
        _childFont.Release();
        _parentFont.Release();
    }
}
