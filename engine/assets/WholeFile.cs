using System.Buffers.Binary;
using System.Text.Json;
using System.Xml;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Reads a file to its end. Loading is content with less: half a picture is shown with a hole, half a recording ends in
/// silence.
/// </summary>
public static class WholeFile
{
    private const int PageHead = 27;
    private const int KindAt = 5;
    private const int ChecksumAt = 22;
    private const int SegmentsAt = 26;
    private const int LastPage = 4;
    private const string NoPictures = "the figure has no pictures";

    private static readonly string[] NamesOfFiles = ["ground", "picture", "pictures", "file"];
    private static readonly uint[] Remainders = [.. Enumerable.Range(0, 256).Select(static number => RemainderOf((uint)number << 24))];

    /// <summary>What must stand in a text at least, by how its name ends: one that says nothing can be read to its end, too.</summary>
    private static readonly (string Ending, Func<JsonElement, bool> IsWhole, string Damage)[] Texts =
    [
        (Film.Ending, static film => film.Number("seconds") > 0 && film.Items("actors").Any(), "nobody plays in the film, or it has no length"),
        ("_skeleton.json", static bones => SkeletonData.Build("", new Dictionary<string, Sprite>(), bones.GetRawText()).Bones.Count > 0, "the figure has no bones"),
        ("_atlas.json", HasPictures, NoPictures),
        (".atlas", HasPictures, NoPictures),
        (".json", static text => text.ValueKind == JsonValueKind.Array ? text.GetArrayLength() > 0 : text.EnumerateObject().Any(), "nothing stands in it"),
    ];

    /// <summary>Null when it is whole; otherwise what is wrong with it.</summary>
    /// <param name="name">Its ending says what it should be.</param>
    /// <param name="bytes">All of it.</param>
    public static string? FindDamage(string name, byte[] bytes)
    {
        try
        {
            return Path.GetExtension(name).ToLowerInvariant() switch
            {
                ".png" or ".jpg" or ".jpeg" or ".webp" => FindPictureDamage(bytes),
                ".ogg" => FindSoundDamage(bytes),
                ".svg" => FindDrawingDamage(bytes),
                ".film" or ".atlas" or ".json" => FindTextDamage(name, bytes),
                _ => null,
            };
        }
        catch (Exception e) when (e is XmlException or JsonException or FormatException or InvalidOperationException or IndexOutOfRangeException)
        {
            return $"it can't be read to its end ({e.Message})";
        }
    }

    /// <summary>The pictures and sounds that a film names. They lie beside it.</summary>
    public static IReadOnlyList<string> FilesOf(byte[] film)
    {
        using var json = JsonDocument.Parse(film);
        return [.. FilesIn(json.RootElement).Distinct()];
    }

    /// <summary>The texts of the figures that play in a film. They stand in a catalog, under these addresses.</summary>
    public static IReadOnlyList<string> FiguresOf(byte[] film)
    {
        using var json = JsonDocument.Parse(film);
        return [.. json.RootElement.Items("actors").SelectMany(TextsOf).Distinct()];
    }

    private static IEnumerable<string> TextsOf(JsonElement actor) =>
        actor.Text("figure") is not { } figure ? []
        : actor.Text("pictures") is null ? [SkeletonShelf.AtlasOf(figure), SkeletonShelf.BonesOf(figure)]
        : [SkeletonShelf.BonesOf(figure)]; // Its pictures lie beside the film.

    private static IEnumerable<string> FilesIn(JsonElement part) => part.ValueKind switch
    {
        JsonValueKind.Array => part.EnumerateArray().SelectMany(FilesIn),
        JsonValueKind.Object => part.EnumerateObject().SelectMany(static entry => entry switch
        {
            { Value.ValueKind: JsonValueKind.String } when NamesOfFiles.Contains(entry.Name) => [entry.Value.GetString() ?? ""],
            { Name: "looks" } => entry.Value.EnumerateArray().Select(static look => look[1].GetString() ?? ""),
            _ => FilesIn(entry.Value),
        }).Where(static file => file.Length > 0),
        _ => [],
    };

    private static string? FindPictureDamage(byte[] bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is null)
        {
            return "it is no picture";
        }

        using var pixels = new SKBitmap(codec.Info);
        return codec.GetPixels(pixels.Info, pixels.GetPixels()) == SKCodecResult.Success ? null : "a part of the picture is missing";
    }

    /// <summary>Each page has a checksum, and the last one says that it is the last.</summary>
    private static string? FindSoundDamage(byte[] bytes)
    {
        var isAtEnd = false;
        for (var at = 0; at < bytes.Length;)
        {
            var rest = bytes.AsSpan(at);
            if (!rest.StartsWith("OggS"u8))
            {
                return at == 0 ? "it is no recording" : "the recording is damaged";
            }

            var head = rest.Length < PageHead ? rest.Length : PageHead + rest[SegmentsAt];
            var length = head;
            for (var i = PageHead; i < head && i < rest.Length; i++)
            {
                length += rest[i];
            }

            if (rest.Length < PageHead || rest.Length < length)
            {
                return "the end of the recording is missing";
            }

            if (ChecksumOf(rest[..length]) != BinaryPrimitives.ReadUInt32LittleEndian(rest[ChecksumAt..]))
            {
                return "the recording is damaged";
            }

            isAtEnd = (rest[KindAt] & LastPage) != 0;
            at += length;
        }

        return isAtEnd ? null : "the end of the recording is missing";
    }

    private static string? FindDrawingDamage(byte[] bytes)
    {
        using var xml = XmlReader.Create(new MemoryStream(bytes), new() { DtdProcessing = DtdProcessing.Ignore, XmlResolver = null });
        while (xml.Read())
        {
        }

        return null;
    }

    private static bool HasPictures(JsonElement atlas) => atlas.Members("pages").Concat(atlas.Members("drawings")).Any();

    private static string? FindTextDamage(string name, byte[] bytes)
    {
        using var json = JsonDocument.Parse(bytes);
        var (_, isWhole, damage) = Texts.First(text => name.EndsWith(text.Ending, StringComparison.OrdinalIgnoreCase));
        return isWhole(json.RootElement) ? null : damage;
    }

    /// <summary>Of a page of an Ogg file. It is taken as if its own place held nothing.</summary>
    public static uint ChecksumOf(ReadOnlySpan<byte> page)
    {
        var sum = 0u;
        for (var i = 0; i < page.Length; i++)
        {
            sum = (sum << 8) ^ Remainders[(byte)((sum >> 24) ^ (i is >= ChecksumAt and < SegmentsAt ? 0u : page[i]))];
        }

        return sum;
    }

    private static uint RemainderOf(uint value)
    {
        for (var bit = 0; bit < 8; bit++)
        {
            value = (value << 1) ^ ((value >> 31) * 0x04C11DB7);
        }

        return value;
    }
}
