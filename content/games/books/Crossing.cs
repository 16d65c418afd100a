using System.Numerics;
using SkiaSharp;

namespace ContentPack.Games.Books;

/// <summary>
/// A picture shows one moment on its left page and the next one on its right. Nobody meets a twin there: who stands on both pages is
/// on the first one until the voice gets to the second. In a film, which has no fold, he goes over as soon as the
/// sentence with that word comes, and does by then what it says.
/// </summary>
/// <param name="Who">Null for what only comes with that word.</param>
/// <param name="To">As it stands there from then on.</param>
/// <param name="At">The second of the word.</param>
/// <param name="SetsOut">In a film: in the pause before the sentence.</param>
internal sealed record Crossing(PropDrawing? Who, PropDrawing To, double At, double SetsOut)
{
    private const float PixelsASecond = 1200;
    private const double SecondsOfPause = 0.4;

    // Whoever has to go on at once hurries, so that he is seen there.
    private const double ShareOfHurry = 0.65;

    /// <summary>When he sets out again for the next place.</summary>
    private double GoesOn { get; init; } = double.PositiveInfinity;

    public double End => Who is null ? At : SetsOut + Math.Min(SecondsFrom(Who.Foot), (GoesOn - SetsOut) * ShareOfHurry);

    private double SecondsFrom(SKPoint foot) => Math.Clamp(Vector2.Distance(new(foot.X, foot.Y), new(To.Foot.X, To.Foot.Y)) / PixelsASecond, 0.35f, 0.65f);

    /// <summary>Whether it is there from then on: what somebody has comes with him.</summary>
    public bool Brings(PropDrawing drawing) => To == drawing || To == drawing.Grip?.Holder;

    /// <summary>Whether it is gone from then on.</summary>
    public bool Takes(PropDrawing drawing) => Who is not null && (Who == drawing || Who == drawing.Grip?.Holder);

    /// <param name="drawings">Of the page.</param>
    /// <param name="words">Those that are said, in their order.</param>
    /// <param name="secondOf">Says when each word is heard.</param>
    /// <param name="mistake">Takes the thing, and what is wrong with it.</param>
    public static IReadOnlyList<Crossing> FindAll(
        IReadOnlyList<PropDrawing> drawings, IEnumerable<string> words, Func<int, double> secondOf, Func<string, string, Exception> mistake)
    {
        var written = words.ToList();
        var spoken = written.ConvertAll(static word => new string([.. word.ToLowerInvariant().Where(char.IsLetter)]));
        var crossings = new List<Crossing>();
        foreach (var drawing in drawings)
        {
            var before = FindBefore(drawings, drawing);
            if (drawing.Then is { } cue)
            {
                var word = spoken.IndexOf(cue);
                var at = secondOf(word >= 0 ? word : throw mistake(drawing.Names[0], $"nobody says \"{cue}\" on this page"));
                var sentence = written[..word].FindLastIndex(static before => before.TrimEnd('"')[^1] is '.' or ',' or '!' or '?') + 1;
                crossings.Add(new(before, drawing, at, secondOf(sentence) - SecondsOfPause));
            }
            else if (drawing.Friend is not null && IsThere(drawing) && before is { Until: null } && drawing.From == 0)
            {
                throw mistake(drawing.Names[0], "stands there twice, and needs \"then WORD\" behind the second one: the word at which it is there");
            }
        }

        return crossings.ConvertAll(crossing => crossing with { GoesOn = crossings.Find(next => next.Who == crossing.To)?.SetsOut ?? crossing.GoesOn });
    }

    /// <summary>Whether it comes or goes while its page is read.</summary>
    public static bool IsPassing(IReadOnlyList<PropDrawing> drawings, PropDrawing drawing) =>
        drawing.Then is not null || drawings.Any(other => other.Then is not null && FindBefore(drawings, other) == drawing);

    private static PropDrawing? FindBefore(IReadOnlyList<PropDrawing> drawings, PropDrawing drawing) => drawing.IsOneMore ? null :
        drawings.TakeWhile(other => other != drawing).LastOrDefault(other => other.Names[0] == drawing.Names[0] && IsThere(other));

    /// <summary>Neither painted on a wall, nor a shadow or the picture in the water.</summary>
    private static bool IsThere(PropDrawing drawing) => !drawing.IsBack && drawing.Tint is null;
}
