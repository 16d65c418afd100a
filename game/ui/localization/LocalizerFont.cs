using App.UI.Localization;
using Zerin.Engine;

namespace Localization.Scripts;

/// <summary>Writes a label in the font of the language, if that has one of its own.</summary>
public sealed class LocalizerFont : Component
{
    private FontMaterial? _material;

    public required Label Label { get; init; }

    public FontType FontType { get; init; }

    /// <summary>Empty for the plain font.</summary>
    public string FontMaterialVariant { get; init; } = "";

    protected override void OnCreate()
    {
        _material = new FontMaterial(Label);
        if (LocalizationSystem.UseFonts)
        {
            Label.Font = FontType == FontType.PARENT ? LocalizationSystem.LocalizedParentFont : LocalizationSystem.LocalizedFont;
            Loop.Forget(ApplyMaterial(_material));
        }
    }

    protected override void OnDestroy() => _material?.Release();

    private async Task ApplyMaterial(FontMaterial material)
    {
        var address = FontMaterial.AddressOf(FontType, FontMaterialVariant);
        if (FontMaterialVariant.Length > 0 && !await material.Apply(address))
        {
            Log.Error($"Could not get a font material with address {address}");
        }
    }
}
