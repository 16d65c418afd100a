using System.Diagnostics;
using Zerin.Engine;

namespace Kivo.Tests.Play;

/// <summary>What a child sees while each line of a game is said, on one picture.</summary>
/// <param name="file">Gets it.</param>
/// <param name="title">Stands above it.</param>
/// <param name="delay">In seconds: so long after a line began, whoever is spoken of has come.</param>
internal sealed class Sheet(string file, string title, double delay)
{
    private readonly Dictionary<string, double> _lines = [];
    private readonly List<(string Line, byte[] Picture)> _pictures = [];
    private string? _unanswered;

    /// <summary>To be called in each step.</summary>
    public void Look(GameDriver game, IEnumerable<string> said)
    {
        foreach (var line in said)
        {
            _lines.TryAdd(line, Time.Now + delay);
            _unanswered = line;
        }

        foreach (var (line, _) in _lines.Where(static line => line.Value <= Time.Now).ToArray())
        {
            _lines[line] = double.PositiveInfinity;
            _pictures.Add((line, game.Picture()));
        }
    }

    /// <summary>To be called when the child has done something: all cards lie open by then. Only the first deed after a line counts.</summary>
    public void AddDeed(GameDriver game)
    {
        if (_unanswered is not null)
        {
            _pictures.Add(($"☞ {_unanswered}", game.Picture()));
            _unanswered = null;
        }
    }

    public void Save()
    {
        var folder = Directory.CreateTempSubdirectory("sheet").FullName;
        var montage = new ProcessStartInfo("montage") { ArgumentList = { "-font", "DejaVu-Sans", "-pointsize", "15", "-title", title } };
        foreach (var (line, picture) in _pictures)
        {
            var path = Path.Combine(folder, $"{montage.ArgumentList.Count}.png");
            File.WriteAllBytes(path, picture);
            Array.ForEach(["-label", line.Replace("%", "%%", StringComparison.Ordinal), path], montage.ArgumentList.Add);
        }

        Array.ForEach(["-geometry", "+3+2", "-tile", "4x", "-quality", "80", file], montage.ArgumentList.Add);
        using var process = Process.Start(montage);
        process?.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }
}
