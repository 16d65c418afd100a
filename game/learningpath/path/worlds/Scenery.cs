using System.Numerics;
using App.LearningPath.Scripts;
using App.LearningPath.Worlds;
using App.UI.Audio;
using App.UI.Landscape;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Path.Worlds;

/// <summary>
/// Builds a world around a way: sky, clouds, horizon, two rows of hills, the ground with the way on it, and leaves
/// before it. Each is a layer of its own, with a camera that moves at its own pace.
/// </summary>
internal sealed class Scenery(WorldTheme theme, Arrangement places, Way way)
{
    /// <summary>The layers behind and before the way, from back to front, and their shares of its movement.</summary>
    public static readonly IReadOnlyList<ParallaxLayer> Layers =
    [
        new("Sky", 0), new("Clouds", 0.1f), new("Horizon", 0.2f), new("MiddleHills", 0.5f), new("NearHills", 0.8f), new("Front", 1.2f),
    ];

    /// <summary>The layer of the way itself.</summary>
    public const string Main = "Default";

    private const float Stretch = 1920;
    private const float FlowerDistance = 190;
    private const float WaterEdge = 100;
    private const float WaterHeight = 290;
    private const float WaterMiddle = 925;
    private const float MiddleBottom = 660;
    private const float NearBottom = 802;
    private const float FarHaze = 0.32f;
    private const float NearHaze = 0.06f;
    private const float LandmarkFoot = 572;
    private const float LandmarkHeight = 500;
    private const float LandmarkScale = 0.78f;
    private const float LandmarkHaze = 0.12f;

    private const float HighWay = 860;
    private const float LyingAside = 50;
    private const float LyingFoot = 1056;

    // They reach up behind the companion, so that whatever stands on them stands above its head, and not on it.
    private static readonly Ridge FarRidge = Ridge.MiddleHills with { Middle = 520, Swing = 26 };
    private static readonly Ridge NearRidge = Ridge.NearHills with { Middle = 578, Swing = 16 };

    private static readonly Ridge WaterLine = FarRidge with { Swing = 0, SmallSwing = 0 };

    // The horizon rises with them, and is a little lower to leave the sky its room.
    private const float HorizonRise = 14;
    private const float HorizonScale = 0.84f;

    private readonly GroundPainter _ground = new(theme, way);
    private readonly PlantPainter _farPlants = new(theme, FarHaze);
    private readonly PlantPainter _nearPlants = new(theme, NearHaze);

    public IEnumerable<Node> Build() =>
    [
        Layer(
            "Sky",
            [
                new Node("Sky", new SpriteRenderer { Sprite = SkyPainter.Draw(theme, WidthAt(0), places.Sun), Order = -10 }) { LocalPosition = new(WidthAt(0) / Screen.PixelsPerUnit / 2, 1.4f, 0) },
                .. theme.Swims ? [] : new[] { Sun() },
            ]),
        Layer("Clouds", [.. theme.Swims ? [] : places.Clouds.Select(Cloud)]),
        Layer("Horizon", [Horizon(), .. theme.Landmark.Length > 0 ? new[] { Landmark() } : []]),
        Layer("MiddleHills", [MiddleHills(), .. theme.HasSea ? [] : Sights("MiddleHills", FarRidge)]),
        // A boat moves with the shore, so that nothing on the shore ever comes before it.
        Layer(
            "NearHills",
            [
                NearHills(),
                .. theme.HasSea ? Sights("NearHills", WaterLine) : [],
                .. Along(places.NearPlants, "NearHills", Plant),
                .. Along(places.Ornaments, "NearHills", OrnamentBesideWay),
            ]),
        Layer(
            Main,
            [
                new Node("Ground", new SpriteRenderer { Sprite = _ground.Draw(), Order = -2 }) { LocalPosition = Way.ToWorld(default) },
                .. _ground.Flowers.Where(IsBesidePlaces).Select(Flower),
                .. way.Lake is { } lake ? new[] { Water(lake.Left, lake.Right) } : [],
                .. LyingBelowWay(),
            ]),
        Layer("Front", [.. FrontLeaves(), .. AirInMotion()]),
    ];

    /// <summary>How wide a layer has to be, so that it fills the view at both ends of the way.</summary>
    private float WidthAt(float ratio) => Screen.Width + (ratio * (way.Width - Screen.Width));

    private static float RatioOf(string layer) => Layers.First(known => known.Layer == layer).LayerRatio;

    // A camera sees nodes by their own layer, not by their parent's.
    private static Node Layer(string name, params IEnumerable<Node> things)
    {
        var layer = new Node(name);
        foreach (var thing in things)
        {
            Put(thing, name);
            layer.Children.Add(thing);
        }

        return layer;
    }

    private static void Put(Node node, string layer)
    {
        node.Layer = layer;
        foreach (var child in node.Children)
        {
            Put(child, layer);
        }
    }

    private IEnumerable<Node> Along(float[] spots, string layer, Func<float, int, Node?> make)
    {
        var width = WidthAt(RatioOf(layer));
        for (var i = 0; ; i++)
        {
            var x = spots[i % spots.Length] + (i / spots.Length * Stretch);
            if (x > width)
            {
                yield break;
            }

            if (make(x, i) is { } thing)
            {
                yield return thing;
            }
        }
    }

    private static Speaking Saying(string picture, bool hops = true) => new()
    {
        Picture = picture,
        Hops = hops,
        MayAnswer = static () => GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>().AllowedInput,
    };

    private Node Horizon()
    {
        var shown = new SpriteRenderer { Sprite = DrawHorizon(), Order = -7 };
        var horizon = new Node("Horizon", shown) { LocalPosition = Way.ToWorld(new(0, -HorizonRise)), Scale = new(1, HorizonScale) };
        var word = theme.Far switch
        {
            FarShape.Cone or FarShape.Peaks or FarShape.Mesas => "mountain",
            FarShape.Town => "house",
            FarShape.Island => "island",
            _ => "",
        };
        if (word.Length > 0)
        {
            horizon.Add(new SpriteCollider { Shown = shown });
            horizon.Add(Saying(word, hops: false));
        }

        return horizon;
    }

    /// <summary>It stands so far away that it is seen from the whole way.</summary>
    private Node Landmark() => new(
        "Landmark",
        new WorldPicture { Address = $"art_landmark_{theme.Landmark.Replace('-', '_')}", Order = -6, Haze = theme.Haze.WithAlpha(LandmarkHaze), IsTouchable = true },
        Saying(theme.Landmark, hops: false))
    {
        LocalPosition = Way.ToWorld(new(places.Landmark, LandmarkFoot - (LandmarkScale * LandmarkHeight / 2))),
        Scale = new(LandmarkScale),
    };

    /// <summary>A finger that means a place must not meet a flower.</summary>
    private bool IsBesidePlaces(Vector2 flower) => way.Places.All(place => Vector2.Distance(place, flower) > FlowerDistance);

    private static Node Flower(Vector2 place) =>
        new("Flower", new CircleCollider { Radius = 0.4f }, Saying("flower", hops: false)) { LocalPosition = Way.ToWorld(place) };

    private static Node Water(float left, float right) => new(
        "Water",
        new BoxCollider { Size = new Vector2(right - left - WaterEdge, WaterHeight) / Screen.PixelsPerUnit },
        Saying("water", hops: false))
    {
        LocalPosition = Way.ToWorld(new((left + right) / 2, WaterMiddle)),
    };

    private Sprite DrawHorizon()
    {
        var width = WidthAt(RatioOf("Horizon"));
        const float Top = 290;
        return Sprite.Draw(
            width,
            FarPainter.Bottom - Top,
            pen =>
            {
                using var _ = pen.Inside(Outline.Box(new(0, 0, width, FarPainter.Bottom - Top)));
                using var up = pen.Moved(new(0, -Top));
                FarPainter.Draw(pen, theme, width);
                pen.Fill(Outline.Box(new(0, Top, width, FarPainter.Bottom - Top)), SkyPainter.Haze(theme));
            },
            new(0, 1 + (Top / (FarPainter.Bottom - Top))));
    }

    private Node Sun() => new(
        "Sun",
        new SpriteRenderer { Sprite = SkyPainter.DrawSun(), Order = -9 },
        new CircleCollider { Radius = SkyPainter.SunSize / 2 / Screen.PixelsPerUnit },
        Saying("sun"))
    {
        LocalPosition = Way.ToWorld(places.Sun),
    };

    private Node Cloud((float X, float Y, float Scale, float Speed) cloud) => new(
        "Cloud",
        new WorldPicture { Address = "art_cloud", Width = 260 * cloud.Scale, Alpha = 0.9f, Order = -8 },
        new BoxCollider { Size = new Vector2(260, 130) * cloud.Scale / Screen.PixelsPerUnit },
        Saying("cloud"),
        new Drift { Speed = cloud.Speed, Width = (WidthAt(0.1f) + 400) / Screen.PixelsPerUnit })
    {
        LocalPosition = Way.ToWorld(new(cloud.X, cloud.Y)),
    };

    private Node MiddleHills()
    {
        var hills = HillPainter.Draw(
            FarRidge, WidthAt(0.5f), MiddleBottom, theme.Hills[0], Colour.Mix(theme.Hills[0], theme.Haze, 0.55f));
        var node = new Node("MiddleHills", new SpriteRenderer { Sprite = hills, Order = -6 }) { LocalPosition = Way.ToWorld(default) };
        foreach (var plant in theme.HasSea ? [] : Along(places.MiddlePlants, "MiddleHills", FarPlant))
        {
            node.Children.Add(plant);
        }

        return node;
    }

    private Node FarPlant(float x, int number)
    {
        var sprite = _farPlants.SpriteOf(theme.Plants[number % theme.Plants.Count]);
        return new Node("Plant", new SpriteRenderer { Sprite = sprite, Order = -5 })
        {
            LocalPosition = new(new Vector2(x, -FarRidge.At(x) - 10) / Screen.PixelsPerUnit, 0),
            Scale = new(0.46f + (number % 3 * 0.08f)),
        };
    }

    private Node NearHills()
    {
        var (top, foot) = (theme.Hills[1], Colour.Mix(theme.Hills[1], theme.Haze, 0.3f));
        var slope = new Slope(way, RatioOf("NearHills"), Screen.Width);
        var hills = HillPainter.Draw(NearRidge, WidthAt(0.8f), NearBottom, top, foot, theme.Swims ? null : pen => slope.Draw(pen, theme, NearBottom, top, foot, _nearPlants));
        return new Node("NearHills", new SpriteRenderer { Sprite = hills, Order = -4 }) { LocalPosition = Way.ToWorld(default) };
    }

    private Node Plant(float x, int number)
    {
        var kind = theme.Plants[(number + 1) % theme.Plants.Count];
        var shown = new SpriteRenderer { Sprite = _nearPlants.SpriteOf(kind), Order = -3 };
        var node = new Node("Plant", shown, new Sway { Degrees = theme.Swims ? 3 : 1.1f, Start = x })
        {
            LocalPosition = Way.ToWorld(new(x, NearRidge.At(x) + 12)),
            Scale = new(0.85f + (number % 2 * 0.2f)),
        };
        if (kind is PlantKind.RoundTree or PlantKind.Fir or PlantKind.Palm or PlantKind.Baobab or PlantKind.FlatTree or PlantKind.Cypress)
        {
            node.Add(new SpriteCollider { Shown = shown });
            node.Add(Saying("tree"));
        }

        return node;
    }

    private IEnumerable<Node> Sights(string layer, Ridge ridge) =>
        theme.Sights.Count == 0 ? [] : Along(places.Sights, layer, (x, number) => Picture(theme.Sights[number % theme.Sights.Count], x, ridge, -5, 0.2f));

    private Node? OrnamentBesideWay(float x, int number) =>
        Next([.. theme.Ornaments.Where(static ornament => !ornament.IsLying)], number) is { } ornament ? Picture(ornament, x, NearRidge, -3, 0) : null;

    /// <summary>Where the way is high there is room before it, which neither the companion nor a bubble ever covers.</summary>
    private IEnumerable<Node> LyingBelowWay()
    {
        Ornament[] lying = [.. theme.Ornaments.Where(static ornament => ornament.IsLying)];
        foreach (var (i, place) in way.Places.Where(static place => place.Y < HighWay).Index())
        {
            if (Next(lying, i) is { } ornament)
            {
                yield return Picture(ornament, place.X + LyingAside, LyingFoot, -1, 0);
            }
        }
    }

    /// <summary>They take turns; one that is alone leaves every second spot free, so that it doesn't stand beside itself.</summary>
    private static Ornament? Next(Ornament[] ornaments, int number)
    {
        var turn = number % Math.Max(2, ornaments.Length);
        return turn < ornaments.Length ? ornaments[turn] : null;
    }

    private Node Picture(Ornament ornament, float x, Ridge ridge, int order, float haze) =>
        Picture(ornament, x, ridge.At(x) + 16 - ornament.Height, order, haze);

    private Node Picture(Ornament ornament, float x, float foot, int order, float haze)
    {
        var node = new Node(
            ornament.Picture,
            new WorldPicture
            {
                Address = ornament.Address,
                Width = ornament.Size,
                Order = order,
                FlipX = ornament.LooksLeft,
                Haze = theme.Haze.WithAlpha(haze),
            },
            new BoxCollider { Size = new(ornament.Size / Zerin.Engine.Screen.PixelsPerUnit) },
            Saying(ornament.Picture))
        {
            LocalPosition = Way.ToWorld(new(x, foot - (ornament.Size * 0.47f))),
        };
        if (ornament.Height > 0)
        {
            node.Add(new Hover { Reach = new(0.5f, 0.12f), Start = x });
        }

        return node;
    }

    /// <summary>At both ends, and lower ones between, so that something always passes by.</summary>
    private IEnumerable<Node> FrontLeaves()
    {
        var width = WidthAt(1.2f);
        var (left, right) = (FrontPainter.Draw(theme, 1), FrontPainter.Draw(theme, -1));
        yield return Leaves(left, 0, 0, 1);
        // Seaweed grows too high to pass before the places.
        for (var x = 1500f; x < width - 1200 && !theme.Swims; x += 1300)
        {
            yield return Leaves(left, x, 96, 0.9f);
            yield return Leaves(right, x + 6, 96, 0.9f);
        }

        yield return Leaves(right, width, 0, 1);
    }

    private static Node Leaves(Sprite sprite, float x, float lower, float scale) =>
        new("Leaves", new SpriteRenderer { Sprite = sprite, Order = 50 }, new Sway { Degrees = 1, Start = x })
        {
            LocalPosition = Way.ToWorld(new(x, 1090 + lower)),
            Scale = new(scale),
        };

    private IEnumerable<Node> AirInMotion() => theme.Air == Air.Clear ? [] :
    [
        new Node("Air", AirPainter.Make(theme.Air, WidthAt(1.2f))) { LocalPosition = new(WidthAt(1.2f) / Screen.PixelsPerUnit / 2, theme.Air == Air.Bubbles ? -5 : 5.6f, 0) },
    ];
}
