using Localization.Scripts;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.UI.Localization;

/// <summary>A variant of a language's font, such as one with an outline.</summary>
internal sealed class FontMaterial(Label label)
{
    private AssetHandle<Material> _material;

    public static string AddressOf(FontType type, string variant) => AddressableHelpers.CreateAddressPath(
        type == FontType.PARENT ? "parent_font" : "child_font", LocalizationSystem.Config.FontCode, variant);

    /// <summary>False when there is no such variant; the label stays as it is.</summary>
    public async Task<bool> Apply(string address)
    {
        Release();
        var load = _material = Assets.Load<Material>(address);
        if (await load is { } material)
        {
            label.Material = material;
        }

        return load.Error.Length == 0;
    }

    public void Release() => _material.Release();
}
