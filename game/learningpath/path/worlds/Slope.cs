using System.Numerics;
using App.UI.Landscape;
using Zerin.Engine;

namespace App.LearningPath.Path.Worlds;

/// <summary>
/// The near hills between the trees and the way: a fold in the land, low bushes, stones and grass. All are part of the
/// hills' picture, so that they cost nothing. They grow so low that none ever sits on the head of the companion that passes,
/// and where it waits, each group stands beside its head or is hidden by it.
/// </summary>
/// <param name="way">In front of the hills.</param>
/// <param name="pace">The hills' share of the way's movement.</param>
/// <param name="view">How much is seen at once.</param>
internal sealed class Slope(Way way, float pace, float view)
{
    private const float Step = 10;
    private const float Gap = 34;
    private const float BelowHeadTop = 30;
    private const int Depth = 80;
    private const float Lowest = 770;
    private const float HeadAboveFeet = 164;

    private static readonly Vector2 Face = new(144, 106);
    private static readonly Vector2 Head = new(206, 420);
    private static readonly Ridge Fold = new(694, 20, 370, 1.2f, 7, 130);

    private static readonly Group[] Groups =
    [
        new(new(112, 64), [new(PlantKind.Bush, -6, 0, 0.53f), new(PlantKind.Rock, 36, 4, 0.22f)]),
        new(new(62, 32), [new(null, -14, 0, 0.85f), new(null, 16, 4, 0.65f)]),
        new(new(102, 48), [new(PlantKind.Rock, -12, 0, 0.42f), new(PlantKind.Rock, 32, 5, 0.2f)]),
        new(new(92, 50), [new(PlantKind.Bush, 4, 0, 0.42f), new(null, -34, 4, 0.6f)]),
        new(new(76, 34), [new(PlantKind.Rock, 10, 0, 0.28f), new(null, -26, 3, 0.65f)]),
    ];

    /// <summary>Where the groups stand, in pixels of the hills.</summary>
    public IEnumerable<Rect> Places => Grow().Select(static grown => grown.Place);

    private float Width => view + (pace * (way.Width - view));

    public void Draw(Pen pen, WorldTheme theme, float bottom, Colour top, Colour foot, PlantPainter plants)
    {
        HillPainter.Fill(pen, Fold, Width, bottom, Ink.Down(Fold.Highest, bottom, top, foot), Colour.Mix(top, Colour.White, 0.24f));
        foreach (var (group, place) in Grow().OrderBy(static grown => grown.Place.Top))
        {
            foreach (var part in group.Parts)
            {
                using var _ = pen.Moved(new(place.Centre.X + part.X, place.Top + part.Y), scaleX: part.Scale, scaleY: part.Scale);
                if (part.Kind is { } kind)
                {
                    plants.Draw(pen, kind);
                }
                else
                {
                    GrassPainter.Draw(pen, theme, Vector2.Zero, 0);
                }
            }
        }
    }

    private IEnumerable<(Group Group, Rect Place)> Grow()
    {
        Vector2[] heads = [.. way.Stops.Select(static stop => stop.X).Select(HeadAt)];
        var (chance, number, free) = (new Random(way.Places.Count), 0, 0f);
        for (var x = 0f; x < way.Width + Way.Before; x += Step)
        {
            var (group, passing) = (Groups[number % Groups.Length], HeadAt(x));
            var foot = MathF.Min(Lowest, passing.Y - (Face.Y / 2) + BelowHeadTop + chance.Next(Depth));
            var place = new Rect(passing.X - (group.Size.X / 2), foot - group.Size.Y, group.Size.X, group.Size.Y);
            if (place.X >= free && heads.All(head => !place.Overlaps(Rect.Around(head, Head)) || Rect.Around(head, Face).Encloses(place)))
            {
                yield return (group, place);
                number++;
                free = place.Right + Gap;
            }
        }
    }

    /// <summary>The middle of the companion's head before the hills, when it has come as far as that and is looked at.</summary>
    private Vector2 HeadAt(float x)
    {
        var (feet, left) = (way.FeetAt(x), Math.Clamp(x - (view / 2), 0, way.Width - view));
        return new(feet.X - ((1 - pace) * left), feet.Y - HeadAboveFeet);
    }

    /// <summary>What stands together, around the middle of its foot.</summary>
    private sealed record Group(Vector2 Size, Part[] Parts);

    /// <param name="Kind">A tuft of grass without one.</param>
    private sealed record Part(PlantKind? Kind, float X, float Y, float Scale);
}
