using ContentPack.Building;
using ContentPack.Drawings;

namespace ContentPack.Films;

/// <summary>What the game opens with: the name jumps in, letter by letter, and its hero looks over it. The sky behind is the game's.</summary>
internal static class LogoFilm
{
    private const double Seconds = 1; // A child waits for its game.
    private const float LetterSize = 460;

    private static readonly (char Letter, string Colour, float Place)[] Name =
        [('K', "#2CC46B", -330), ('i', "#FFC93C", -150), ('v', "#FF7466", 30), ('o', "#2F9BEF", 275)];

    public static IEnumerable<Product> Make(Sources sources, string path)
    {
        var film = new FilmSheet(sources, path);
        film.Hear("music/logo_jingle.ogg", 0, 1);
        var hero = film.Show("hero", SvgFile.Sized(sources.PathOf("figures/character.svg")), new(-20, 460), 1.5f);
        FilmSheet.Pop(hero, 0.36);
        var lettering = new Lettering(sources.Packages);
        for (var i = 0; i < Name.Length; i++)
        {
            var (letter, colour, place) = Name[i];
            var drawing = lettering.Draw($"{letter}", LetterSize, colour, width: 400, shadow: 16);
            FilmSheet.Pop(film.Show($"{letter}", drawing, new(place, 100)), i * 0.09);
        }

        film.Now = Seconds;
        return film.Finish();
    }
}
