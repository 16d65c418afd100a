using System.Numerics;
using ContentPack.Games.Books;
using Zerin.Engine;

namespace ContentPack.Games.ReadToMe;

/// <summary>
/// A book shows one moment on the left page and the next one on the right. A film has no fold, where Pip would meet her twin: so she
/// goes over to her second place, when the voice gets there.
/// </summary>
/// <param name="Who">Null for what only comes with that word.</param>
/// <param name="To">As it stands there from then on.</param>
/// <param name="At">The second in which it sets out.</param>
internal sealed record Crossing(PropDrawing? Who, PropDrawing To, double At)
{
    private const float PixelsASecond = 800;

    public double End => Who is null ? At : At + Math.Clamp(Vector2.Distance(new(Who.Foot.X, Who.Foot.Y), new(To.Foot.X, To.Foot.Y)) / PixelsASecond, 0.35f, 0.9f);

    /// <param name="drawings">Of the page.</param>
    /// <param name="text">Of the page.</param>
    /// <param name="secondOf">Says when each word of the text is heard.</param>
    /// <param name="mistake">Takes the thing, and what is wrong with it.</param>
    public static IReadOnlyList<Crossing> FindAll(IReadOnlyList<PropDrawing> drawings, string text, Func<int, double> secondOf, Func<string, string, Exception> mistake)
    {
        var spoken = SpokenWord.WordsOf(text).Select(static word => new string([.. word.ToLowerInvariant().Where(char.IsLetter)])).ToList();
        var crossings = new List<Crossing>();
        for (var i = 0; i < drawings.Count; i++)
        {
            var drawing = drawings[i];
            var before = drawings.Take(i).LastOrDefault(other => other.Names[0] == drawing.Names[0] && IsThere(other));
            if (drawing.Then is { } cue)
            {
                var word = spoken.IndexOf(cue);
                crossings.Add(new(before, drawing, secondOf(word >= 0 ? word : throw mistake(drawing.Names[0], $"nobody says \"{cue}\" on this page"))));
            }
            else if (drawing.Friend is not null && IsThere(drawing) && before is { Until: null } && drawing.From == 0)
            {
                throw mistake(drawing.Names[0], "stands there twice; the film needs \"then WORD\" behind the second one: the word at which it goes there");
            }
        }

        return crossings;
    }

    /// <summary>Neither painted on a wall, nor a shadow or the picture in the water.</summary>
    private static bool IsThere(PropDrawing drawing) => !drawing.IsBack && drawing.Tint is null;
}
