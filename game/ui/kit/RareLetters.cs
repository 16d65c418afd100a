using System.Globalization;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// Letters of names from far away. They are spread over many small files, of which each is read when somebody's name needs
/// it.
/// </summary>
internal sealed class RareLetters
{
    private const string FolderName = "rare-letters";

    private readonly Dictionary<string, Font?> _fonts = [];
    private List<(int First, int Last, string File)>? _ranges;

    public Font? Find(int letter)
    {
        _ranges ??= [.. ReadRanges()];
        if (_ranges.Find(range => letter >= range.First && letter <= range.Last).File is not { } file)
        {
            return null;
        }

        if (!_fonts.TryGetValue(file, out var font))
        {
            font = Folders.Current.Shipped.Read($"{FolderName}/{file}.ttf") is { } bytes ? Font.Read(file, bytes) : null;
            _fonts.Add(file, font);
        }

        return font;
    }

    public void Release()
    {
        foreach (var font in _fonts.Values)
        {
            font?.Dispose();
        }
    }

    /// <summary>Lines such as "12 U+3042,U+3044-3046".</summary>
    private static IEnumerable<(int First, int Last, string File)> ReadRanges()
    {
        foreach (var line in (Folders.Current.Shipped.ReadText($"{FolderName}/ranges.txt") ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var file = line.Split(' ')[0];
            foreach (var range in line[(file.Length + 1)..].Split(','))
            {
                var ends = range["U+".Length..].Split('-');
                yield return (Number(ends[0]), Number(ends[^1]), file);
            }
        }
    }

    private static int Number(string hexadecimal) => int.Parse(hexadecimal, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
