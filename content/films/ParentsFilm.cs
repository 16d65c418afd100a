using System.Numerics;
using ContentPack.Building;
using Zerin.Engine;

namespace ContentPack.Films;

/// <summary>Tells parents in five sentences what their child will do here. What is spoken can also be read.</summary>
/// <param name="language">In which it is read, as in "vi"; empty for the one that is spoken.</param>
public sealed class ParentsFilm(Sources sources, IReadOnlyList<Line> lines, string language = "") : Film(sources)
{
    private const int Count = 5;

    private static readonly Dictionary<string, string[]> Translations = new()
    {
        ["vi"] =
        [
            "Chào mừng bạn!\nỞ đây bé học tiếng Anh qua trò chơi.",
            "Một giọng nói thân thiện đọc từng từ.",
            "Chơi xong mỗi trò, bé nhận được sao và vé.",
            "Phần cài đặt và trang cho người lớn đều có khoá.",
            "Chúc cả nhà chơi vui!",
        ],
    };

    private static readonly Vector2 Stage = new(-470, -60);

    private readonly Label _words = new() { FontSize = 76, Colour = Colour.Hex("#2B2F5E"), LineSpacing = 1.05f };
    private readonly List<UiNode> _pictures = [];
    private Skeleton _hero = null!; // Build comes before everything else.
    private Skeleton _chest = null!;

    public override string File => language.Length == 0 ? "content/videos/parents.mp4" : $"content/videos/parents-{language}.mp4";

    public override IEnumerable<Node> Build()
    {
        (_hero, _chest) = (Figure("character"), Figure("chest"));
        _words.Font = Letters("latin");
        _words.Font.Fallbacks = [Letters("vietnamese")];
        var hero = new UiNode("Hero", _hero) { At = Stage, Size = new(560, 630) };
        _pictures.AddRange(
        [
            hero,
            Show("Games", "films/parents-games.svg"),
            new UiNode("Chest", _chest) { At = Stage, Size = new(620, 570) },
            Show("Lock", "films/parents-lock.svg"),
            hero,
        ]);
        foreach (var picture in _pictures)
        {
            picture.Active = false;
        }

        var canvas = new UiNode("Canvas", new Canvas());
        canvas.Children.Add(new UiNode("Ground", new Image { Sprite = Sprite.Draw(1920, 1080, Ground), KeepsAspect = false }) { Anchors = Anchors.Fill, Size = default });
        foreach (var picture in _pictures.Distinct())
        {
            canvas.Children.Add(picture);
        }

        canvas.Children.Add(new UiNode("Words", _words) { At = new(445, 0), Size = new(860, 700) });
        yield return canvas;
    }

    protected override async Task Perform()
    {
        Hear("book_music", 0.1f);
        for (var i = 0; i < Count; i++)
        {
            var id = $"parents_{i + 1}";
            var line = lines.FirstOrDefault(line => line.Id == id) ?? throw new SourceException("content/voices/lines.json", $"'{id}'", "the film for parents needs this line");
            await Tell(i, line);
        }
    }

    private Font Letters(string group) =>
        Font.Read(group, System.IO.File.ReadAllBytes(Sources.Packages.FileOf("@fontsource/baloo-2", $"files/baloo-2-{group}-700-normal.woff")))!; // The package holds typefaces.

    private static void Ground(IPen pen)
    {
        pen.Fill(Outline.Box(new(0, 0, 1920, 1080)), Ink.Down(0, 1080, Colour.Hex("#FFF6E6"), Colour.Hex("#FFE9C9")));
        pen.Fill(Outline.Circle(new(490, 600), 400), Colour.Hex("#BDE7FB"));
        pen.Fill(Outline.Circle(new(1840, 60), 190), Colour.Hex("#FFD3DF"));
        pen.Fill(Outline.Circle(new(1660, 1060), 150), Colour.Hex("#D9F3C9"));
    }

    private UiNode Show(string name, string scene) =>
        new(name, new Image { Sprite = Drawing(scene) }) { At = Stage, Size = new(680, 680) };

    private async Task Tell(int index, Line line)
    {
        var picture = _pictures[index];
        picture.Active = true;
        picture.Scale = new(0.6f);
        picture.ScaleTo(1, 0.3f).Eased(Ease.BackOut);
        Animate(index);
        _words.Text = Translations.TryGetValue(language, out var words) ? words[index] : line.Text;
        _words.Alpha = 0;
        _words.FadeTo(1, 0.3f);
        Hear("sound_tab", 0.4f);
        await Wait(0.3);
        await Wait(Say(line.Text) + 0.6);
        _words.FadeTo(0, 0.15f);
        await picture.ScaleTo(0, 0.15f).Eased(Ease.QuadIn).Ended;
        picture.Active = false;
    }

    private void Animate(int index)
    {
        if (index == 2)
        {
            _chest.Set(0, "chest-open", loop: false);
            Hear("sound_chest_open", 0.6f);
        }

        _hero.Set(0, index == 0 ? "WavingHello" : "01_Happy_Dance", loop: index > 0);
        if (index == 0)
        {
            _hero.Add(0, "13_Idle_Breathing", loop: true);
        }
    }
}
