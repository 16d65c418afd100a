using System.Text.Json;

namespace Kivo.Monkey;

/// <summary>Where a start may begin. By the path alone, hardly a child that plays at random would see every kind of game.</summary>
internal sealed class Places(string contentFolder, Random random)
{
    private static readonly string[] BesideThePath = ["TicketTownMap", "ZivOzaz", "Hamster"];

    private readonly ILookup<string, string> _games = Directory.EnumerateFiles(Path.Combine(contentFolder, "activities"), "*.json").Order(StringComparer.Ordinal)
        .ToLookup(KindOf, static file => Path.GetFileNameWithoutExtension(file));

    /// <summary>The switches for the next start: nothing for the path, every third time.</summary>
    public IEnumerable<string> Next()
    {
        if (random.Next(3) == 0)
        {
            return [];
        }

        var kind = random.Next(_games.Count + BesideThePath.Length);
        if (kind >= _games.Count)
        {
            return ["--scene", BesideThePath[kind - _games.Count]];
        }

        var games = _games.ElementAt(kind).ToList();
        return ["--scene", games[random.Next(games.Count)]];
    }

    private static string KindOf(string file)
    {
        using var game = JsonDocument.Parse(File.ReadAllBytes(file));
        return game.RootElement.GetProperty("type").GetString() ?? "";
    }
}
