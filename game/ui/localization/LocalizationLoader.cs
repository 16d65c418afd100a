using Zerin.AssetManagement;
using Zerin.Engine;

namespace Localization.Scripts;

/// <summary>Reads the table of a language: one line a text, its key in the first column.</summary>
public sealed class LocalizationLoader
{
    private const char LineSeparator = '\n';
    private const char FieldSeparator = ',';
    private const char Surround = '"';

    private string _table = "";

    /// <exception cref="InvalidDataException">There is no such table.</exception>
    public async Task LoadTranslations(LocalizationConfigJson config)
    {
        var address = $"text_localization_{config.LanguageCode}";
        var handle = await AddressableHelpers.GetAssetByAddress<TextAsset>(address);
        _table = handle.Result?.Text ?? throw new InvalidDataException($"The texts '{address}' are missing; the language stays as it is.");
        handle.Release();
    }

    /// <summary>A column of the table by its header. The first line with a key counts.</summary>
    /// <exception cref="InvalidDataException">The table has no such column.</exception>
    public IReadOnlyDictionary<string, string> GetTranslationValues(string attributeId)
    {
        var lines = _table.Split(LineSeparator);
        var column = Array.FindIndex(lines[0].Split(FieldSeparator), name => name.Trim() == attributeId);
        if (column < 0)
        {
            throw new InvalidDataException($"The table of texts has no column '{attributeId}'.");
        }

        var values = new Dictionary<string, string>();
        foreach (var line in lines.Skip(1))
        {
            var cells = Split(line.TrimEnd('\r'));
            if (column < cells.Count)
            {
                values.TryAdd(cells[0], cells[column]);
            }
        }

        return values;
    }

    /// <summary>Commas between quotes belong to the text.</summary>
    private static List<string> Split(string line)
    {
        var cells = new List<string>();
        var quotesAhead = line.Count(static letter => letter == Surround);
        var start = 0;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] == Surround)
            {
                quotesAhead--;
            }
            else if (line[i] == FieldSeparator && quotesAhead % 2 == 0)
            {
                cells.Add(Cell(line[start..i]));
                start = i + 1;
            }
        }

        cells.Add(Cell(line[start..]));
        return cells;
    }

    private static string Cell(string text) => text.TrimStart(' ', Surround).TrimEnd(Surround);
}
