using System.Numerics;
using App.LearningPath.Worlds;
using Zerin.Engine;

namespace App.Loading;

/// <summary>A tree and a bush a period, standing on the lower edge.</summary>
internal sealed class Trees : Drawing
{
    private readonly PlantPainter _plants = new(WorldTheme.Meadow, haze: 0);

    public required float Period { get; init; }

    protected override void Draw(IPen pen, Vector2 size)
    {
        for (var x = 0f; x < size.X; x += Period)
        {
            using (pen.Moved(new(x + (Period * 0.3f), size.Y)))
            {
                _plants.Draw(pen, PlantKind.RoundTree);
            }

            using (pen.Moved(new(x + (Period * 0.78f), size.Y)))
            {
                _plants.Draw(pen, PlantKind.Bush);
            }
        }
    }
}
