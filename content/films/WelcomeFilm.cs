using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;
using Newtonsoft.Json.Linq;

namespace ContentPack.Films;

/// <summary>The first thing a child sees: our hero comes, says its name and shows a few first words.</summary>
internal static class WelcomeFilm
{
    private const double WalkSeconds = 2.1;
    private const double DanceSeconds = 1.9;

    private static readonly (string Word, string Emoji, string Colour, Vector2 Foot)[] Cards =
    [
        ("apple", "red-apple", "#D9F3C9", new(-520, 460)),
        ("cow", "cow", "#FFE2C6", new(0, 650)),
        ("kite", "kite", "#FFD3DF", new(520, 460)),
    ];

    public static IEnumerable<Product> Make(Sources sources, string path)
    {
        var film = new FilmSheet(sources, path);
        film.Show("meadow", new SceneDrawing(sources, "films/welcome.svg").Whole, Vector2.Zero);
        var cards = Cards.Select(card => film.Show(card.Word, Card(sources, card.Emoji, card.Colour), card.Foot)).ToArray();
        var hero = film.ShowFigure("kivo", "character", new(0, 140), 1.7f);
        film.Hear("music/path_music.ogg", 0, 0.13);
        hero["move"] = new JArray { new JArray(0, -1500, 140), new JArray(WalkSeconds, 0, 140, "QuadOut") };
        hero["ground"] = 144;

        film.Now = WalkSeconds;
        film.Now += film.Say("Hello! I'm Kivo!", "kivo") + 0.3;
        film.Now += film.Say("Let's learn English together!", "kivo") + 0.4;
        for (var i = 0; i < cards.Length; i++)
        {
            FilmSheet.Pop(cards[i], film.Now);
            film.Hear("sounds/sound_bubble_pop.ogg", film.Now, 0.8);
            film.Now += 0.25;
            film.Now += film.Say(Cards[i].Word) + 0.3;
        }

        hero["clips"] = new JArray { new JArray(0, "walk", true), new JArray(WalkSeconds, "wave"), new JArray(Math.Round(film.Now, 2), "dance", true) };
        film.Say("Let's go!");
        film.Now += DanceSeconds;
        return film.Finish();
    }

    private static string Card(Sources sources, string emoji, string colour) => $"""
        <svg xmlns="{SvgFile.Space}" viewBox="0 0 380 400" width="380" height="400">
          <rect x="10" y="22" width="360" height="360" rx="56" fill="#232A55" fill-opacity=".16"/>
          <rect x="10" y="10" width="360" height="360" rx="56" fill="#fff"/><rect x="32" y="32" width="316" height="316" rx="36" fill="{colour}"/>
          <g transform="translate(78 78) scale(7)">{sources.Emoji.ShapesOf(emoji, "content/films/WelcomeFilm.cs", "card")}</g>
        </svg>
        """;
}
