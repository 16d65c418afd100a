using App.Activities.Frame;
using App.Services.Content;
using Newtonsoft.Json;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Core;

/// <summary>Loads the letters of a game.</summary>
public sealed class MrtLetterAssets
{
    private readonly LoadedAssets _assets = new();

    public Dictionary<string, LetterAsset> LetterAssets { get; } = [];

    public async Task LoadLetters(IReadOnlyCollection<string> letters, CancellationToken ct)
    {
        await _assets.LoadAll<TextAsset>(letters.Select(DataOf), ct);
        var glyphs = letters.Distinct().ToDictionary(static letter => letter, Parse);
        await _assets.LoadAll<Sprite>(glyphs.Values.Select(static glyph => glyph.OutlineAddress), ct);
        foreach (var (letter, glyph) in glyphs)
        {
            LetterAssets[letter] = new LetterAsset(letter, glyph, _assets.Get<Sprite>(glyph.OutlineAddress) ?? throw Missing(letter));
        }
    }

    public void Unload()
    {
        LetterAssets.Clear();
        _assets.Release();
    }

    private static string DataOf(string letter) => $"mrt_glyphs_{letter}_data";

    private static ActivityContentException Missing(string letter) => new($"The letter '{letter}' can't be traced: its glyph is missing or damaged.");

    private GlyphJson Parse(string letter)
    {
        try
        {
            return JsonConvert.DeserializeObject<GlyphJson>(_assets.Get<TextAsset>(DataOf(letter))?.Text ?? "") ?? throw Missing(letter);
        }
        catch (JsonException)
        {
            throw Missing(letter);
        }
    }
}
