using Zerin.Engine;

namespace Localization.Scripts;

/// <summary>A text by its key, in the language that is chosen when it is read.</summary>
public readonly record struct LocalizedString(string Key)
{
    /// <summary>Empty when there is no such text; builds for developers show its key then.</summary>
    public string Value =>
        (LocalizationSystem.GetLocalizedValue(Key) ?? (Application.IsDevelopment ? Key : "")).Trim();

    /// <summary>"Parent" for texts that parents read.</summary>
    public string? Font => LocalizationSystem.GetLocalizedFont(Key);

    public static implicit operator LocalizedString(string key) => new(key);
}
