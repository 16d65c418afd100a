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

    // How the names of fields end.
    private static readonly (string Ending, AssetSort Sort)[] Endings =
    [
        ("image", AssetSort.Picture), ("image_path", AssetSort.Picture),
        ("audio", AssetSort.Sound), ("audio_path", AssetSort.Sound), ("music_path", AssetSort.Sound), ("vo", AssetSort.Sound),
        ("video", AssetSort.Film),
    ];

    // What stands in other fields, such as the praise of a host, is known by how its address begins.
    private static readonly (string Beginning, AssetSort Sort)[] Beginnings =
    [
        ("voice_", AssetSort.Sound), ("sound_", AssetSort.Sound), ("shared_images_", AssetSort.Picture), ("emoji_", AssetSort.Picture), ("art_", AssetSort.Picture),
    ];

    /// <summary>In the order of the message; what stands there twice comes twice. Empty fields name nothing.</summary>
    public static IEnumerable<NamedAsset> Of(IMessage content) => Of(content, "");

    private static IEnumerable<NamedAsset> Of(IMessage message, string place) =>
        from field in message.Descriptor.Fields.InDeclarationOrder()
        where field.Name != Catalogs && field is { IsMap: false, FieldType: FieldType.Message or FieldType.String }
        from value in ValuesOf(message, field)
        from asset in value.Value is IMessage part ? Of(part, $"{place}{value.Name}.") : Of(field, $"{value.Value}", $"{place}{value.Name}")
        select asset;

    private static IEnumerable<NamedAsset> Of(FieldDescriptor field, string address, string entry)
    {
        if (address.Length > 0 && SortOf(field.Name.TrimEnd('s'), address) is { } sort)
        {
            yield return new(entry, field.Name == Music ? $"puzzle_{Path.GetFileNameWithoutExtension(address)}" : address, sort);
        }
    }

    private static AssetSort? SortOf(string name, string address) => Endings
        .Where(known => name == known.Ending || name.EndsWith($"_{known.Ending}", StringComparison.Ordinal))
        .Concat(Beginnings.Where(known => address.StartsWith(known.Beginning, StringComparison.Ordinal)))
        .Select(static known => (AssetSort?)known.Item2)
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
