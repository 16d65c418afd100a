using System.Numerics;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Path.Worlds;

/// <summary>
/// Where things stand in a world, in pixels from the left of each stretch of their layer. In the first view all that is
/// high or large keeps away from the landmark, and everything from the companion and its bubble. Sights have room between them.
/// </summary>
internal sealed record Arrangement(
    Vector2 Sun, (float X, float Y, float Scale, float Speed)[] Clouds, float Landmark,
    float[] MiddlePlants, float[] Sights, float[] NearPlants, float[] Ornaments)
{
    private const int Reach = 44;

    private static readonly Arrangement First = new(
        new(560, 300), [(250, 300, 0.8f, 0.05f), (830, 232, 0.62f, 0.035f), (1700, 330, 1, 0.06f), (2300, 250, 0.7f, 0.045f)], 0,
        [70, 600, 700, 1330, 1480, 1840], [1080], [36, 860, 1480, 1650], [226, 1230]);

    private static readonly Arrangement[] Others =
    [
        new(
            new(850, 262), [(190, 250, 0.7f, 0.04f), (560, 340, 0.9f, 0.055f), (1730, 250, 0.8f, 0.05f), (2250, 330, 1, 0.06f)], 1310,
            [130, 230, 820, 930, 1690, 1800], [430], [10, 900, 1730, 1850], [210, 1590]),
        new(
            new(1120, 250), [(330, 250, 0.9f, 0.05f), (800, 340, 0.6f, 0.035f), (1900, 320, 0.7f, 0.045f), (2380, 240, 1, 0.06f)], 1520,
            [40, 330, 950, 1050, 1170, 1880], [460], [20, 930, 1060, 1870], [170, 1290]),
        new(
            new(1600, 290), [(130, 330, 0.65f, 0.04f), (650, 236, 1, 0.06f), (1840, 240, 0.55f, 0.035f), (2200, 320, 0.8f, 0.05f)], 1150,
            [90, 760, 1450, 1560, 1640, 1900], [440], [52, 1440, 1560, 1800], [236, 1680]),
        new(
            new(290, 270), [(760, 250, 0.75f, 0.045f), (1010, 350, 0.55f, 0.035f), (1880, 290, 0.9f, 0.055f), (2420, 250, 0.7f, 0.04f)], 1430,
            [220, 860, 970, 1110, 1790, 1890], [460], [8, 130, 930, 1810], [262, 1130]),
        new(
            new(1690, 250), [(420, 270, 1, 0.06f), (900, 220, 0.55f, 0.035f), (1480, 330, 0.6f, 0.04f), (2260, 250, 0.9f, 0.055f)], 1230,
            [30, 140, 800, 1560, 1660, 1870], [430], [14, 870, 1640, 1790], [164, 1520]),
    ];

    /// <summary>Neighbours in the course get different ones, and no two worlds quite the same.</summary>
    public static Arrangement Of(Environment environment)
    {
        if (environment == Environment.Japan)
        {
            return First;
        }

        var number = (int)environment;
        return Others[number * 24 % 29 % Others.Length].Shuffled(new Random(number));
    }

    private Arrangement Shuffled(Random chance)
    {
        float Near(float x) => x + chance.Next(-Reach, Reach);
        return this with
        {
            Sun = new(Near(Sun.X), Near(Sun.Y)),
            Clouds = [.. Clouds.Select(cloud => cloud with { X = Near(cloud.X), Y = Near(cloud.Y) })],
            Landmark = Near(Landmark),
            MiddlePlants = [.. MiddlePlants.Select(Near)],
            NearPlants = [.. NearPlants.Select(Near)],
        };
    }
}
