using System.Numerics;
using App.LearningPath.Path.Worlds;
using Zerin.Engine;

namespace Kivo.Tests.LearningPath;

public sealed class SlopeTests
{
    private const float Pace = 0.8f;

    /// <summary>Seen as on the screen, in pixels from its upper left corner, while the companion walks from the start to the portal.</summary>
    [Theory]
    [InlineData(1440, 20, 0)]
    [InlineData(1920, 22, 4)]
    [InlineData(2592, 3, 0)]
    public void Bushes_and_stones_fill_the_slope_and_none_sits_on_the_companions_head(float view, int places, int lakeBefore)
    {
        var way = new Way(places, lakeBefore);
        Rect[] grown = [.. new Slope(way, Pace, view).Places];
        Assert.InRange(grown.Length, way.Width / 320, way.Width / 120);
        for (var x = way.Start.X; x <= way.End.X; x++)
        {
            var left = Math.Clamp(x - (view / 2), 0, way.Width - view);
            var (feet, waits) = (way.FeetAt(x) - new Vector2(left, 0), way.Stops.Any(stop => stop.X == x));
            var (top, face) = (feet.Y - 215, new Rect(feet.X - 78, feet.Y - 222, 156, 118));
            foreach (var thing in grown.Select(thing => thing with { X = thing.X - (Pace * left) }).Where(thing => thing.X < feet.X + 78 && thing.Right > feet.X - 78))
            {
                Assert.True(thing.Top > top && (!waits || face.Encloses(thing)), $"{thing} is on the head over {feet} at {x}.");
            }
        }
    }
}
