/*
 * Builds a small bundle in a temporary folder, has Bundle.Seal sign it, and checks it with a
 * reader that relies on platform libraries alone. FaultOf follows a chain: the program's load
 * commands lead to its signature, whose hashes cover the program's pages, Info.plist and the list
 * of files, and that list holds the hashes of what lies in Resources. It gives the first fault as
 * text, or null when all fits. The same reader can look at a finished bundle named by an
 * environment variable.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Kivo.Seal;

namespace Kivo.Tests;

/// <summary>Looks at a sealed bundle as a Mac does: from the program's signature to each file.</summary>
public sealed class SealTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new object for each case, so each has a folder of its own and a changed byte
    /// never reaches the next case.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("MacOS/Kivo")]
    [InlineData("Info.plist")]
    [InlineData("Resources/game/apple.svg")]
    [InlineData("_CodeSignature/CodeResources")]
    public void A_sealed_bundle_is_whole_until_one_byte_changes(string changed)
    {
        Write("MacOS/Kivo", SmallProgram());
        Write("Info.plist", "<plist><dict><key>CFBundleExecutable</key><string>Kivo</string><key>CFBundleIdentifier</key><string>kivo</string></dict></plist>"u8);
        Write("Resources/game/apple.svg", "<svg/>"u8);
        // An empty file whose name has spaces and an ampersand: the list is XML, so the name has
        // to come back from it unharmed.
        Write("Resources/game/for a & b.txt", []);
        Bundle.Seal(_folder);
        Assert.Null(FaultOf(_folder));

        var file = Path.Combine(_folder, "Contents", changed);
        var bytes = File.ReadAllBytes(file);
        // Flipping the lowest bit makes the byte different whatever it was. In "<svg/>", 6 bytes
        // long, it is byte 2, and "v" becomes "w".
        bytes[bytes.Length / 3] ^= 1;
        File.WriteAllBytes(file, bytes);
        Assert.NotNull(FaultOf(_folder));
    }

    /// <summary>BUNDLE=build/kivo-osx-arm64/Kivo.app ./test handed_on looks at one that scripts/make-folder has made.</summary>
    [Fact]
    public void The_bundle_that_is_handed_on_is_whole()
    {
        // Without the variable the test passes and looks at nothing.
        if (Environment.GetEnvironmentVariable("BUNDLE") is { Length: > 0 } bundle)
        {
            Assert.Null(FaultOf(bundle));
        }
    }

    private static string? FaultOf(string bundle)
    {
        var contents = Path.Combine(bundle, "Contents");
        var program = File.ReadAllBytes(Path.Combine(contents, "MacOS", "Kivo"));
        var (place, size) = (0, 0);
        // The commands begin after a header of 32 bytes, which has their count at 16. Each tells
        // its own length at 4, which leads to the next.
        for (var (command, left) = (32, Little(program, 16)); left > 0; command += Little(program, command + 4), left--)
        {
            if (Little(program, command) == 0x1d)
            {
                (place, size) = (Little(program, command + 8), Little(program, command + 12));
            }
            else if (Encoding.ASCII.GetString(program, command + 8, 10) == "__LINKEDIT" &&
                     BinaryPrimitives.ReadInt64LittleEndian(program.AsSpan(command + 40)) + BinaryPrimitives.ReadInt64LittleEndian(program.AsSpan(command + 48)) != program.Length)
            {
                // The segment's start plus its length has to reach the last byte, so a signature
                // of another size needs a new length here too.
                return "The program doesn't end where it says";
            }
        }

        // The program's own numbers are little-endian, those within the signature big-endian.
        // Place is still 0 if no command told of a signature.
        if (place == 0 || place + size != program.Length || Big(program, place) != 0xfade0cc0)
        {
            return "The program has no signature";
        }

        var directory = place + (int)Big(program, place + 16);
        var hashes = directory + (int)Big(program, directory + 16);
        var end = (int)Big(program, directory + 32);
        // The hashes must cover everything before the signature, in pages of 4096 bytes, rounded
        // up: a signature at 10000 needs 14095 / 4096 = 3 of them.
        if (Big(program, directory) != 0xfade0c02 || end != place || Big(program, directory + 28) != (place + 4095) / 4096)
        {
            return "The signature is none of the whole program";
        }

        // The last page is hashed only as far as it goes: with an end of 10000 it has 1808 bytes.
        for (var page = 0; page * 4096 < end; page++)
        {
            if (!Has(page, program.AsSpan(page * 4096, Math.Min(4096, end - (page * 4096)))))
            {
                return $"Page {page} of the program was changed";
            }
        }

        var list = File.ReadAllBytes(Path.Combine(contents, "_CodeSignature", "CodeResources"));
        // These hashes lie before that of page 0, so their slots count backwards. The list is
        // compared before it is parsed, so that a changed byte gives a fault and not an exception
        // of the XML reader.
        if (!Has(-1, File.ReadAllBytes(Path.Combine(contents, "Info.plist"))) || !Has(-3, list))
        {
            return "Info.plist or the list of files was changed";
        }

        // In a plist a key and its value are neighbours, not parent and child, so each value is
        // the element after its key.
        var files = XDocument.Parse(Encoding.UTF8.GetString(list)).Descendants("key").Single(static key => key.Value == "files2").ElementsAfterSelf().First().Elements("key")
            .ToDictionary(static key => key.Value, static key => key.ElementsAfterSelf().First().Element("data")!.Value); // Each has a hash.
        // Each file found is taken off the list. One that isn't listed counts as changed, and what
        // is left at the end is missing from the folder.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(contents, "Resources"), "*", SearchOption.AllDirectories))
        {
            if (!files.Remove(Path.GetRelativePath(contents, file), out var hash) || hash != Convert.ToBase64String(SHA256.HashData(File.ReadAllBytes(file))))
            {
                return $"{file} was changed";
            }
        }

        return files.Count > 0 ? $"{files.First().Key} is missing" : null;

        bool Has(int slot, ReadOnlySpan<byte> bytes) => program.AsSpan(hashes + (slot * 32), 32).SequenceEqual(SHA256.HashData(bytes));
    }

    /// <summary>Some code, and the old signature that the build has left.</summary>
    private static byte[] SmallProgram()
    {
        const int Code = 10000;
        var program = new byte[Code + 50];
        // The first 300 bytes stay zero for the header and the commands, which end at 192. The
        // fixed seed gives the same program each time.
        new Random(1).NextBytes(program.AsSpan(300));
        Put(0, 0xfeedfacf);
        Put(16, 3);
        Segment(32, "__TEXT", 0, 9000);
        Segment(104, "__LINKEDIT", 9000, program.Length - 9000);
        Put(176, 0x1d);
        Put(180, 16);
        Put(184, Code);
        Put(188, 50);
        return program;

        void Put(int place, uint number) => BinaryPrimitives.WriteUInt32LittleEndian(program.AsSpan(place), number);

        // Start and length are fields of 64 bits. Put writes the lower half, and the upper one is
        // zero already.
        void Segment(int place, string name, uint start, int length)
        {
            Put(place, 0x19);
            Put(place + 4, 72);
            Encoding.ASCII.GetBytes(name, program.AsSpan(place + 8));
            Put(place + 40, start);
            Put(place + 48, (uint)length);
        }
    }

    private static int Little(byte[] bytes, int place) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(place));

    private static uint Big(byte[] bytes, int place) => BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(place));

    private void Write(string name, ReadOnlySpan<byte> bytes)
    {
        var file = Path.Combine(_folder, "Contents", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!); // A folder of the bundle.
        File.WriteAllBytes(file, bytes);
    }
}
