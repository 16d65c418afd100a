using Zerin.Engine;

namespace Localization.Scripts;

/// <summary>A text by its key, in the language that is chosen when it is read.</summary>
public readonly record struct LocalizedString(string Key)
{
    /// <summary>How the log begins where a text is missing.</summary>
    public const string MissingText = "No language has the text";

    /// <summary>Empty when there is no such text, which the log tells.</summary>
    public string Value => (LocalizationSystem.GetLocalizedValue(Key) ?? Miss()).Trim();

    /// <summary>"Parent" for texts that parents read.</summary>
    public string? Font => LocalizationSystem.GetLocalizedFont(Key);

    public static implicit operator LocalizedString(string key) => new(key);

    private string Miss()
    {
        if (Key.Length > 0)
        {
            Log.Error($"{MissingText} '{Key}'; its place stays empty.");
        }

        return "";
    }
}
