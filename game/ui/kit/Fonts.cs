using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The two typefaces of the game. They are there before the first text is shown.</summary>
public static class Fonts
{
    // Each typeface comes in several files, one for each group of letters.
    private static readonly string[] Letters = ["latin", "latin_ext", "vietnamese"];

    /// <summary>Titles, names, numbers and buttons.</summary>
    public static Font Title => Own.Title ?? Font.Default;

    /// <summary>Every word that a child reads or traces: its letters look as children write them.</summary>
    public static Font Reading => Own.Reading ?? Font.Default;

    private static Table Own => Game.Current.Single<Table>();

    public static async Task Load()
    {
        if (Own.Title is null)
        {
            var (title, reading) = (Load("font_baloo_2_700"), Load("font_andika_700"));
            Own.Title = await title;
            Own.Reading = await reading;
            Font.Default = Title;
            Font.SetRareLetters(Own.Rare.Find);
        }
    }

    private static async Task<Font?> Load(string typeface)
    {
        var files = Letters.Select(letters => $"{typeface}_{letters}").Where(Assets.Exists).Select(Assets.Load<Font>).ToArray();
        Own.Handles.AddRange(files); // The game may end before they are there.
        var fonts = new List<Font>();
        foreach (var file in files)
        {
            if (await file is { } font)
            {
                fonts.Add(font);
            }
        }

        if (fonts.Count == 0)
        {
            Log.Warning($"The typeface '{typeface}' is not in the content; the computer's own takes its place.");
            return null;
        }

        fonts[0].Fallbacks = fonts[1..];
        return fonts[0];
    }

    private sealed class Table
    {
        public Table() => Game.Current.Quitting += () =>
        {
            Handles.ForEach(static handle => handle.Release());
            Rare.Release();
        };

        public RareLetters Rare { get; } = new();

        public List<AssetHandle<Font>> Handles { get; } = [];
        public Font? Title { get; set; }
        public Font? Reading { get; set; }
    }
}
