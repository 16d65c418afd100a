using System.Numerics;

namespace ContentPack.Games.Books;

/// <summary>
/// A picture shows one moment on its left page and the next one on its right. Nobody meets a twin there: who stands on both pages is
/// on the first one until the voice gets to the second. In a film, which has no fold, he goes over.
/// </summary>
/// <param name="Who">Null for what only comes with that word.</param>
/// <param name="To">As it stands there from then on.</param>
/// <param name="At">The second in which it sets out.</param>
internal sealed record Crossing(PropDrawing? Who, PropDrawing To, double At)
{
    private const float PixelsASecond = 800;

    public double End => Who is null ? At : At + Math.Clamp(Vector2.Distance(new(Who.Foot.X, Who.Foot.Y), new(To.Foot.X, To.Foot.Y)) / PixelsASecond, 0.35f, 0.9f);

    /// <param name="drawings">Of the page.</param>
    /// <param name="words">Those that are said, in their order.</param>
    /// <param name="secondOf">Says when each word is heard.</param>
    /// <param name="mistake">Takes the thing, and what is wrong with it.</param>
    public static IReadOnlyList<Crossing> FindAll(IReadOnlyList<PropDrawing> drawings, IEnumerable<string> words, Func<int, double> secondOf, Func<string, string, Exception> mistake)
    {
        var spoken = words.Select(static word => new string([.. word.ToLowerInvariant().Where(char.IsLetter)])).ToList();
        var crossings = new List<Crossing>();
        foreach (var drawing in drawings)
        {
            var before = FindBefore(drawings, drawing);
            if (drawing.Then is { } cue)
            {
                var word = spoken.IndexOf(cue);
                crossings.Add(new(before, drawing, secondOf(word >= 0 ? word : throw mistake(drawing.Names[0], $"nobody says \"{cue}\" on this page"))));
            }
            else if (drawing.Friend is not null && IsThere(drawing) && before is { Until: null } && drawing.From == 0)
            {
                throw mistake(drawing.Names[0], "stands there twice, and needs \"then WORD\" behind the second one: the word at which it is there");
            }
        }

        return crossings;
    }

    /// <summary>Whether it comes or goes while its page is read.</summary>
    public static bool IsPassing(IReadOnlyList<PropDrawing> drawings, PropDrawing drawing) =>
        drawing.Then is not null || drawings.Any(other => other.Then is not null && FindBefore(drawings, other) == drawing);

    private static PropDrawing? FindBefore(IReadOnlyList<PropDrawing> drawings, PropDrawing drawing) =>
        drawings.TakeWhile(other => other != drawing).LastOrDefault(other => other.Names[0] == drawing.Names[0] && IsThere(other));

    /// <summary>Neither painted on a wall, nor a shadow or the picture in the water.</summary>
    private static bool IsThere(PropDrawing drawing) => !drawing.IsBack && drawing.Tint is null;
}
