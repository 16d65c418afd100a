using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;
using Newtonsoft.Json.Linq;

namespace ContentPack.Films;

/// <summary>
/// Tells parents in five sentences what their child will do here. What is spoken can also be read. The voice speaks English only: in
/// other languages there is music alone.
/// </summary>
internal static class ParentsFilm
{
    private const float TextSize = 68;
    private const float TextWidth = 660;
    private const double PauseSeconds = 0.6;
    private const double LeastSecondsToRead = 1.5;
    private const double SecondsToReadASign = 0.06;

    private static readonly Dictionary<string, string[]> Translations = new()
    {
        ["vi"] =
        [
            "Chào mừng bạn! Ở đây bé học tiếng Anh qua trò chơi.",
            "Một giọng nói thân thiện đọc từng từ.",
            "Chơi xong mỗi trò, bé nhận được sao và vé.",
            "Phần cài đặt và trang cho người lớn đều có khoá.",
            "Chúc cả nhà chơi vui!",
        ],
    };

    // The middle of what is shown, in its circle, and that of the text.
    private static readonly Vector2 Circle = new(-385, 500);
    private static readonly Vector2 Words = new(355, 540);

    // What comes out of the chest, and how far from the middle of the circle it then hangs.
    private static readonly (string Name, Vector2 Place, float Scale)[] Prizes =
    [
        ("star", new(-195, 45), 0.62f), ("ticket", new(190, 55), 1.3f), ("ticket", new(-95, 165), 1.3f), ("star", new(95, 150), 0.62f),
    ];

    /// <param name="language">In which it is read, as in "vi"; empty for the one that is spoken.</param>
    public static IEnumerable<Product> Make(Sources sources, string path, IReadOnlyList<Line> lines, string language = "")
    {
        var film = new FilmSheet(sources, path);
        var read = Translations.GetValueOrDefault(language);
        film.Hear("music/book_music.ogg", 0, read is null ? 0.1 : 0.35);
        film.Show("ground", new SceneDrawing(sources, "films/parents.svg").Whole, Vector2.Zero);
        var lettering = new Lettering(sources.Packages);
        for (var i = 0; i < 5; i++)
        {
            var id = $"parents_{i + 1}";
            var line = lines.FirstOrDefault(line => line.Id == id) ??
                       throw new SourceException("content/voices/lines.json", $"'{id}'", "the film for parents needs this line");
            var begin = film.Now;
            var picture = Picture(film, sources, i);
            film.Hear("sounds/sound_tab.ogg", begin, 0.4);
            film.Now += 0.3;
            film.Now += (read is null ? film.Say(line.Text) : LeastSecondsToRead + (read[i].Length * SecondsToReadASign)) + PauseSeconds;
            FilmSheet.Pop(picture, begin, film.Now);
            if (i == 2)
            {
                Give(film, sources, begin + 0.5, film.Now);
            }

            var text = lettering.Draw(read is null ? line.Text : read[i], TextSize, "#2B2F5E", TextWidth);
            var foot = Words - new Vector2(0, SvgFile.SizeOf(text).Height / 2);
            FilmSheet.Pop(film.Show($"words-{i + 1}", text, foot), begin, film.Now, from: 0.9f);
            film.Now += 0.15;
        }

        return film.Finish();
    }

    private static JObject Picture(FilmSheet film, Sources sources, int index)
    {
        switch (index)
        {
            case 1 or 3:
                var drawing = new SceneDrawing(sources, index == 1 ? "films/parents-games.svg" : "films/parents-lock.svg");
                return film.Show(index == 1 ? "games" : "lock", drawing.Whole, Circle - new Vector2(0, drawing.Height / 2f * 0.9f), 0.9f);
            case 2:
                film.Hear("sounds/sound_chest_open.ogg", film.Now, 0.6);
                return film.ShowFigure("chest", "chest", Circle - new Vector2(0, 265), 1.7f, (film.Now, "chest-open", false));
            default:
                (double, string, bool) gesture = index == 0 ? (film.Now, "wave", false) : (film.Now, "dance", true);
                return film.ShowFigure($"hero-{index}", "character", Circle - new Vector2(0, 270), 1.5f, (0, "idle", true), gesture);
        }
    }

    /// <summary>Stars and tickets fly out of the open chest.</summary>
    private static void Give(FilmSheet film, Sources sources, double at, double goes)
    {
        foreach (var (name, place, scale) in Prizes)
        {
            var (mouth, end) = (Circle - new Vector2(0, 90), Circle + place);
            var prize = film.Show(name, new SceneDrawing(sources, $"art/{name}.svg").Whole, mouth, scale);
            prize["move"] = new JArray { new JArray(at, mouth.X, mouth.Y), new JArray(at + 0.5, end.X, end.Y, "BackOut") };
            FilmSheet.Pop(prize, at, goes);
            at += 0.15;
        }
    }
}
