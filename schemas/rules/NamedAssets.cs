using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kivo.Rules;

/// <summary>
/// Everything that an activity's content names and its game loads. The builder looks whether it is in the pack, the tools for
/// testers whether the game can load it: both ask here, so there is one list for all kinds.
/// </summary>
public static class NamedAssets
{
    // Music is named by a file; the game finds it by the kind of activity and the file's name.
    private const string Music = "background_music_path";
    private const string Catalogs = "catalog_paths";

    // How the names of fields end. What stands within such a field, like the films of a host's reactions, is of the same sort.
    private static readonly (string Ending, AssetSort Sort)[] Endings =
    [
        ("image", AssetSort.Picture), ("image_path", AssetSort.Picture), ("icon", AssetSort.Picture), ("texture", AssetSort.Picture),
        ("background", AssetSort.Picture), ("background_outline", AssetSort.Picture),
        ("audio", AssetSort.Sound), ("audio_path", AssetSort.Sound), ("music_path", AssetSort.Sound), ("vo", AssetSort.Sound),
        ("video", AssetSort.Film),
        ("atlas", AssetSort.Text), ("skeleton", AssetSort.Text),
    ];

    /// <summary>In the order of the message; what stands there twice comes twice. Empty fields name nothing.</summary>
    public static IEnumerable<NamedAsset> Of(IMessage content) =>
        Of(content, "", around: null).Concat((content as ICheckedContent)?.FindOwnAssets() ?? []).Where(static asset => asset.Address.Length > 0);

    /// <summary>The entries of a list.</summary>
    internal static IEnumerable<NamedAsset> Each(string entry, IEnumerable<string>? addresses, AssetSort sort) =>
        (addresses ?? []).Select((address, i) => new NamedAsset($"{entry}[{i}]", address, sort));

    private static IEnumerable<NamedAsset> Of(IMessage message, string place, AssetSort? around) =>
        from field in message.Descriptor.Fields.InDeclarationOrder()
        where field.Name != Catalogs && field is { IsMap: false, FieldType: FieldType.Message or FieldType.String }
        let sort = SortOf(field.Name.TrimEnd('s')) ?? around
        from value in ValuesOf(message, field)
        from asset in value.Value is IMessage part ? Of(part, $"{place}{value.Name}.", sort) : Of(field, $"{value.Value}", $"{place}{value.Name}", sort)
        select asset;

    private static NamedAsset[] Of(FieldDescriptor field, string address, string entry, AssetSort? sort) =>
        sort is { } known ? [new(entry, field.Name == Music ? $"puzzle_{Path.GetFileNameWithoutExtension(address)}" : address, known)] : [];

    private static AssetSort? SortOf(string name) => Endings
        .Where(known => name == known.Ending || name.EndsWith($"_{known.Ending}", StringComparison.Ordinal))
        .Select(static known => (AssetSort?)known.Sort)
        .FirstOrDefault();

    private static IEnumerable<(string Name, object Value)> ValuesOf(IMessage message, FieldDescriptor field)
    {
        var value = field.Accessor.GetValue(message);
        return value switch
        {
            null => [],
            System.Collections.IEnumerable list when field.IsRepeated => list.Cast<object>().Select((item, index) => ($"{field.Name}[{index}]", item)),
            _ => [(field.Name, value)],
        };
    }
}
