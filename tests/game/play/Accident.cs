using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Kivo.Tests.Play;

/// <summary>What happens to a single file of a family: a disk that fails, a tool that tidies up, a restored backup.</summary>
internal static class Accident
{
    /// <returns>What happened, and to which file.</returns>
    public static string Happen(string family, Random random)
    {
        var files = Directory.GetFiles(family, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToArray();
        // Every other time it is the data themselves, which matter most.
        var file = random.Next(2) == 0 ? Path.Combine(family, "service", "family.db") : files[random.Next(files.Length)];
        var bytes = File.ReadAllBytes(file);
        var (deed, left) = random.Next(6) switch
        {
            0 => ("emptied", []),
            1 => ("cut", bytes[..random.Next(bytes.Length + 1)]),
            2 => ("doubled", [.. bytes, .. bytes]),
            3 => ("replaced by an older one", OlderOf(file) ?? []),
            4 => ("made unreadable", Noise(bytes.Length, random)),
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

    /// <summary>The most that one of the copies holds which are still as they were.</summary>
    public static int StarsInGoodCopies(string before, string family) => Directory.GetFiles(Path.Combine(before, "good-days"))
        .Where(copy => Path.Combine(family, "service", "good-days", Path.GetFileName(copy)) is var now && File.Exists(now) && File.ReadAllBytes(now).SequenceEqual(File.ReadAllBytes(copy)))
        .Select(StarsIn).DefaultIfEmpty().Max();

    private static byte[]? OlderOf(string file)
    {
        var copies = Path.Combine(Path.GetDirectoryName(file)!, "good-days"); // A file lies in a folder.
        return Path.GetFileName(file) == "family.db" ? File.ReadAllBytes(Directory.GetFiles(copies).Min(StringComparer.Ordinal)!) : null; // Two days were played.
    }

    private static byte[] Noise(int length, Random random)
    {
        var noise = new byte[length];
        random.NextBytes(noise);
        return noise;
    }

    private static int StarsIn(string copy)
    {
        using var data = new SqliteConnection($"Data Source={copy};Mode=ReadOnly;Pooling=False");
        data.Open();
        using var command = data.CreateCommand();
        command.CommandText = "SELECT ifnull(sum(stars), 0) FROM results";
        return Convert.ToInt32(command.ExecuteScalar(), CultureInfo.InvariantCulture);
    }
}
