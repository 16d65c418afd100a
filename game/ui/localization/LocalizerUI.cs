using App.UI.Localization;
using Zerin.Engine;

namespace Localization.Scripts;

/// <summary>Shows a text of the language on a label, and follows when the language changes.</summary>
public sealed class LocalizerUI : Component
{
    private FontMaterial? _material;
    private Font? _ownFont;

    public required Label Label { get; init; }

    public LocalizedString LocalizedString
    {
        get;
        set
        {
            field = value;
            if (HasNode)
            {
                ShowText();
            }
        }
    }

    /// <summary>Empty for the plain font.</summary>
    public string FontMaterialVariant { get; init; } = "";

    protected override void OnCreate()
    {
        _material = new FontMaterial(Label);
        _ownFont = Label.Font;
        LocalizationSystem.Changed += ShowText;
        ShowText();
    }

    protected override void OnDestroy()
    {
        LocalizationSystem.Changed -= ShowText;
        _material?.Release();
    }

    private void ShowText()
    {
        Label.Text = LocalizedString.Value;
        if (!LocalizationSystem.UseFonts)
        {
            Label.Font = _ownFont;
            return;
        }

        var type = LocalizedString.Font == "Parent" ? FontType.PARENT : FontType.CHILD;
        Label.Font = type == FontType.PARENT ? LocalizationSystem.LocalizedParentFont : LocalizationSystem.LocalizedFont;
        if (FontMaterialVariant.Length > 0 && _material is not null)
        {
            Loop.Forget(ApplyMaterial(_material, FontMaterial.AddressOf(type, FontMaterialVariant)));
        }
    }

    private async Task ApplyMaterial(FontMaterial material, string address)
    {
        if (!await material.Apply(address))
        {
            Log.Error($"Could not get a font material with variant {FontMaterialVariant}");
        }
    }
}
