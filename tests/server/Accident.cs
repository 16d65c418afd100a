namespace Kivo.Server.Tests;

/// <summary>What happens to a single file of a family: a disk that fails, a tool that tidies up, a restored backup.</summary>
public static class Accident
{
    /// <param name="family">The folder whose files are struck.</param>
    /// <param name="data">The service's folder in it.</param>
    /// <param name="random">Chooses the file and the deed.</param>
    /// <param name="elsewhere">The family's file, with which somebody has played on another computer since.</param>
    /// <returns>What happened, and to which file.</returns>
    public static string Happen(string family, string data, Random random, string? elsewhere = null)
    {
        if (elsewhere is not null && random.Next(6) == 0)
        {
            // Whoever brings it back copies it over the other one, and knows of no log.
            File.Copy(elsewhere, Path.Combine(data, "family.db"), overwrite: true);
            return "family.db brought back from elsewhere";
        }

        var files = Directory.GetFiles(family, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToArray();
        var copies = files.Where(static file => file.Contains("good-days", StringComparison.Ordinal)).ToArray();
        // Most often it is the data themselves or their newest copy, which matter most.
        var file = random.Next(4) switch
        {
            0 => Path.Combine(data, "family.db"),
            1 when copies.Length > 0 => copies[^1],
            _ => files[random.Next(files.Length)],
        };
        var bytes = File.Exists(file) ? File.ReadAllBytes(file) : [];
        var (deed, left) = random.Next(7) switch
        {
            0 => ("emptied", []),
            1 => ("cut", bytes[..random.Next(bytes.Length + 1)]),
            2 => ("doubled", [.. bytes, .. bytes]),
            // Nobody brings a backup back under the name of damaged data.
            3 when file.EndsWith(".db", StringComparison.Ordinal) && !file.Contains("damaged", StringComparison.Ordinal) && copies.Length > 0 => ("replaced by an older one", File.ReadAllBytes(copies[random.Next(copies.Length)])),
            4 => ("made unreadable", Noise(bytes, 0, bytes.Length, random)),
            5 => ("damaged in the middle", Noise(bytes, random.Next(bytes.Length + 1), bytes.Length / 8, random)),
            _ => ("deleted", (byte[]?)null),
        };
        if (left is null)
        {
            File.Delete(file);
        }
        else
        {
            File.WriteAllBytes(file, left);
        }

        return $"{Path.GetRelativePath(family, file)} {deed}";
    }

    /// <summary>The computer is switched off: what is on the disk in that moment is all there is.</summary>
    /// <param name="folder">With everything that is saved.</param>
    /// <param name="close">Ends the game. What it still writes is lost.</param>
    public static async Task SwitchOff(string folder, Func<Task> close)
    {
        var disk = Directory.CreateTempSubdirectory("disk").FullName;
        CopyFolder(folder, disk);
        await close();
        Directory.Delete(folder, recursive: true);
        CopyFolder(disk, folder);
        Directory.Delete(disk, recursive: true);
    }

    public static void CopyFolder(string from, string to)
    {
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!); // A file lies in a folder.
            try
            {
                File.Copy(file, copy);
            }
            catch (FileNotFoundException)
            {
                // The game was just making it, and has given it its name meanwhile.
            }
        }
    }

    private static byte[] Noise(byte[] bytes, int from, int length, Random random)
    {
        var noisy = (byte[])bytes.Clone();
        random.NextBytes(noisy.AsSpan(from, Math.Min(length, bytes.Length - from)));
        return noisy;
    }
}
