using System.Buffers.Binary;
using System.Text;
using ContentPack.Building;

namespace ContentPack.Drawings;

/// <summary>Kivo's face, by which a child finds the game among others, as each system wants it for a program.</summary>
public static class Icons
{
    private const string Face = "icon.svg";
    private const float Side = 256;

    private static readonly int[] SizesOnWindows = [16, 20, 24, 32, 40, 48, 64, 96, 128, 256];

    // The second ones are for screens with twice as many pixels.
    private static readonly (string Kind, int Size)[] SizesOnMacs =
        [("icp4", 16), ("ic11", 32), ("icp5", 32), ("ic12", 64), ("ic07", 128), ("ic13", 256), ("ic08", 256), ("ic14", 512), ("ic09", 512), ("ic10", 1024)];

    public static IEnumerable<Product> From(Sources sources)
    {
        var face = File.ReadAllText(sources.PathOf(Face));
        return
        [
            new("icons/kivo.png", face, () => Draw(face, (int)Side)),
            new("icons/kivo.ico", face, () => ForWindows(face)),
            new("icons/kivo.icns", face, () => ForMacs(face)),
        ];
    }

    private static byte[] Draw(string face, int size) => Raster.Draw(face, (int)Side, (int)Side, size / Side);

    /// <summary>A list of sizes and places, and the pictures behind it.</summary>
    private static byte[] ForWindows(string face)
    {
        var pictures = SizesOnWindows.Select(size => Draw(face, size)).ToArray();
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)pictures.Length, 0]);
        var place = 6 + (16 * pictures.Length);
        foreach (var (size, picture) in SizesOnWindows.Zip(pictures))
        {
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]); // 256 doesn't fit and counts as 0.
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }

        foreach (var picture in pictures)
        {
            writer.Write(picture);
        }

        return file.ToArray();
    }

    private static byte[] ForMacs(string face)
    {
        var pictures = SizesOnMacs.SelectMany(entry => Part(entry.Kind, Draw(face, entry.Size))).ToArray();
        return Part("icns", pictures);

        static byte[] Part(string kind, byte[] data)
        {
            var head = new byte[8];
            Encoding.ASCII.GetBytes(kind, head);
            BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), head.Length + data.Length);
            return [.. head, .. data];
        }
    }
}
