using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A typeface with its weight.</summary>
public sealed class Font : IDisposable
{
    private readonly Typeface _typeface;

    private Font(string name, SKTypeface typeface) => (Name, _typeface) = (name, new Typeface(typeface));

    /// <summary>What texts use that name no font.</summary>
    public static Font Default
    {
        get => Game.Current.Single<Table>().Default;
        set
        {
            Game.Current.Single<Table>().Default = value;
            Picture.Changed();
        }
    }

    public string Name { get; }

    /// <summary>
    /// Asked in their order for letters that this one lacks, before the fonts of the computer. Some fonts come in
    /// several files, one for each group of letters.
    /// </summary>
    public IReadOnlyList<Font> Fallbacks { get; set => Picture.Set(ref field, value); } = [];

    /// <summary>Reads TTF and OTF; WOFF only on Linux. Null when the bytes are no font.</summary>
    public static Font? Read(string name, ReadOnlySpan<byte> bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        return SKTypeface.FromData(data) is { } typeface ? new Font(name, typeface) : null;
    }

    public void Dispose() => _typeface.Dispose();

    /// <summary>
    /// Finds the font for letters that are needed so seldom that nobody loads them beforehand. Asked once for each letter,
    /// before the fonts of the computer.
    /// </summary>
    public static void SetRareLetters(Func<int, Font?> find) => Game.Current.Single<Table>().Rare = find;

    /// <summary>The typeface that has the letter; this font's own when none has it.</summary>
    internal Typeface FindTypeface(int letter)
    {
        if (_typeface.Has(letter))
        {
            return _typeface;
        }

        foreach (var fallback in Fallbacks)
        {
            if (fallback._typeface.Has(letter))
            {
                return fallback._typeface;
            }
        }

        return Game.Current.Single<Table>().FindElsewhere(letter) ?? _typeface;
    }

    /// <summary>The fonts that one game shares.</summary>
    private sealed class Table
    {
        private readonly Dictionary<int, Typeface?> _found = [];

        // That of the system is only looked for where a program brings none.
        public Font Default { get => field ??= new("default", SKTypeface.Default); set; }

        public Func<int, Font?>? Rare { get; set; }

        public Typeface? FindElsewhere(int letter)
        {
            if (!_found.TryGetValue(letter, out var typeface))
            {
                if (Rare?.Invoke(letter) is { } rare && rare._typeface.Has(letter))
                {
                    return _found[letter] = rare._typeface;
                }

                typeface = _found.Values.FirstOrDefault(known => known?.Has(letter) == true) ?? (ComputerFonts.Find(letter) is { } match ? new Typeface(match) : null);
                _found[letter] = typeface;
            }

            return typeface;
        }
    }
}
