using System.Numerics;
using App.LearningPath.Path.Worlds;
using App.LearningPath.Scripts.Utilities;
using App.UI.Landscape;
using ContentPack.Building;
using ContentPack.Drawings;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>Paints a world of the path as the ground of films: quiet in the middle, where everything happens.</summary>
internal sealed class StageGround
{
    private const int Width = 2592;
    private const int Height = 1080;
    private const int Quality = 82;
    private const float FarHaze = 0.32f;
    private const float NearHaze = 0.06f;
    private const string Cloud = "art/cloud.svg";
    private const float FarAway = 0.8f;
    private const float LandmarkFoot = 690;
    private const float LandmarkMargin = 30;

    // The ground lies before all that is lower.
    private const float Hidden = 800;

    // What is so small that only its top looks out over the hills, nobody knows again.
    private const float LowestTop = 510;
    private const float LeastForLandmark = 260;
    private const float BannerScale = 0.6f;
    private const float EnoughForLandmark = 320;
    private const float BesideFriend = 380;
    private const float FarPlantWidth = 130;
    private const float NearPlantWidth = 220;

    // Where nobody plays.
    private static readonly Stretch UsualLandmark = new(300, 690);
    private static readonly Stretch BannerLandmark = new(680, 1240);
    private static readonly float[] FarPlants = [120, 420, 2180, 2480];
    private static readonly float[] NearPlants = [60, 470, 2120, 2530];

    // Beyond the edges of usual windows, which would cut them.
    private static readonly Vector2[] Ornaments = [new(170, 0), new(2422, 0)];
    private static readonly Vector3[] Clouds = [new(330, 210, 250), new(1080, 130, 190), new(1830, 190, 270), new(2380, 120, 200)];
    private static readonly Vector2[] Tufts =
        [new(180, 1040), new(430, 880), new(700, 1046), new(940, 850), new(1250, 1052), new(1600, 856), new(1880, 1044), new(2160, 890), new(2420, 1040)];

    // What a landmark shows can also come on the stage by itself.
    private static readonly Dictionary<string, string> Shown = new()
    {
        ["golden-rainbow"] = "rainbow",
        ["lake-monster"] = "sauropod",
        ["fire-volcano"] = "volcano",
        ["island-turtle"] = "turtle",
        ["diving-whale"] = "whale",
        ["bay-boat"] = "sailboat",
        ["sunken-ship"] = "ship",
    };

    private readonly Sources _sources;
    private readonly string _environment;
    private readonly WorldTheme _theme;
    private readonly bool _hasSun;

    // The landmark has the room between both; none without room.
    private readonly Stretch _landmark;
    private readonly float[] _farPlants;
    private readonly float[] _nearPlants;

    // Of a game: how small the land is, and how high its ground lies. Nothing stands there that a game may ask for.
    private (float Scale, float Ground)? _far;

    private StageGround(Sources sources, string environment, IEnumerable<string> brought, Clearing behindHeads, Stretch landmark)
    {
        (_sources, _environment, _theme) = (sources, environment, ThemeOf(environment));
        var things = brought.ToHashSet();
        _hasSun = !things.Contains("sun");
        var isBrought = things.Contains(Shown.GetValueOrDefault(_theme.Landmark, ""));
        _landmark = _theme.Landmark.Length == 0 || isBrought || landmark.Width < LeastForLandmark ? default : landmark;
        _farPlants = _theme.HasSea ? [] : [.. FarPlants.Where(x => behindHeads.HasRoom(x - (Width / 2), FarPlantWidth))];
        _nearPlants = [.. NearPlants.Where(x => behindHeads.HasRoom(x - (Width / 2), NearPlantWidth))];
    }

    /// <summary>Its own for each look: without a sun where the film brings one, and with nothing behind a head.</summary>
    public string Name
    {
        get
        {
            var plants = FarPlants.Select(x => _farPlants.Contains(x)).Concat(NearPlants.Select(x => _nearPlants.Contains(x)));
            var kept = string.Concat(plants.Select(static isThere => isThere ? 1 : 0));
            return FormattableString.Invariant(
                $"{_environment}{(_hasSun ? "" : "-without-sun")}-{_landmark.Middle + (Width / 2):0}-{_landmark.Width:0}-{kept}{_far}");
        }
    }

    /// <summary>Everything that its look depends on: our own drawings, the package's, and the code.</summary>
    public string Recipe => string.Join(' ', [Name, .. DrawingsOf(_theme).Concat([Cloud, "package.json"]).Select(ReadText), Scripts.Of(typeof(StageGround))]);

    /// <param name="environment">The world where it is.</param>
    /// <param name="brought">Drawings that stand before it.</param>
    public static StageGround Of(Sources sources, string environment, params IEnumerable<string> brought) =>
        new(sources, environment, brought, new(), UsualLandmark);

    /// <summary>The middle of it is cut out for a square picture, which would cut its landmark.</summary>
    public static StageGround OfCover(Sources sources, string environment, string brought) => new(sources, environment, [brought], new(), default);

    /// <summary>
    /// The whole land in a low strip, from the peaks to the ground: its landmark stands on the right, so that the middle is free
    /// for a title. Nothing is cut by the edges.
    /// </summary>
    public static StageGround OfBanner(Sources sources, string environment) =>
        new(sources, environment, [], new(new(-Width / 2, -1180), new(BannerLandmark.Left, Width / 2)), BannerLandmark) { _far = (BannerScale, 860) };

    /// <summary>The moles have the lower half, and a friend stands on the right. The landmark is left of all hats.</summary>
    public static StageGround OfMoles(Sources sources, string environment) => OfGame(sources, environment, (0.6f, 455), new(-740, -390));

    /// <summary>The same with much sky.</summary>
    public static StageGround OfBubbles(Sources sources, string environment) => OfGame(sources, environment, (0.8f, 860), new(-560, -140));

    public static bool IsSandy(string environment) => ThemeOf(environment).Hills[2] is var ground && ground.R > ground.G;

    /// <summary>Dunes of its sand or snow, or blades of its grass: light, dark, and what grows there.</summary>
    public static IReadOnlyList<string> ColoursBefore(string environment)
    {
        var theme = ThemeOf(environment);
        return IsBare(environment)
            ? [TextOf(Colour.Mix(theme.Hills[2], Colour.White, 0.5f)), TextOf(Colour.Mix(theme.Hills[2], theme.Path[1], 0.3f)), TextOf(theme.Leaves[0])]
            : [TextOf(Colour.Mix(theme.Hills[2], theme.Front, 0.3f)), TextOf(theme.Front), TextOf(theme.Front)];

        static string TextOf(Colour colour) => $"#{(int)(colour.R * 255):X2}{(int)(colour.G * 255):X2}{(int)(colour.B * 255):X2}";
    }

    /// <summary>Nothing green covers its ground.</summary>
    public static bool IsBare(string environment) => IsSandy(environment) || ThemeOf(environment).Air == Air.Snow;

    /// <summary>The ground of a film: its landmark stands where the script says, or beside all that plays there, or at least beside all heads.</summary>
    public static StageGround Behind(Troupe troupe, Sources sources, string environment)
    {
        var behindHeads = troupe.BehindHeads.FindWidest();
        // What they speak of comes to the middle, and would have it on its head.
        Stretch[] places = [troupe.BehindAll.FindWidest(), behindHeads with { Left = behindHeads.Middle }];
        var widest = places.Where(static place => place.Width >= EnoughForLandmark).DefaultIfEmpty(behindHeads).First();
        return new(sources, environment, troupe.Things, troupe.BehindHeads, troupe.Landmark ?? widest);
    }

    private static StageGround OfGame(Sources sources, string environment, (float Scale, float Ground) far, Stretch landmark) =>
        new(sources, environment, Shown.Values, new(new Stretch(BesideFriend, Width / 2)), landmark) { _far = far };

    public byte[] Paint()
    {
        using var picture = Texture.Draw(Width, Height, Draw, isOpaque: true);
        return picture.EncodeWebp(Quality);
    }

    /// <summary>A part of it in another size, as PNG.</summary>
    public byte[] Paint(Rect part, int width)
    {
        var scale = width / part.Width;
        using var picture = Texture.Draw(width, (int)MathF.Round(part.Height * scale), Shrunk, isOpaque: true);
        return picture.EncodePng();

        void Shrunk(Pen pen)
        {
            using var _ = pen.Moved(new(-part.X * scale, -part.Y * scale), scaleX: scale, scaleY: scale);
            Draw(pen);
        }
    }

    /// <summary>The files of its landmark and of all else that we drew ourselves.</summary>
    private static IEnumerable<string> DrawingsOf(WorldTheme theme) =>
    [
        .. theme.Landmark.Length > 0 ? new[] { LandmarkOf(theme) } : [],
        .. theme.Ornaments.Where(static ornament => ornament.IsOwn).Select(FileOf),
    ];

    private static string LandmarkOf(WorldTheme theme) => $"art/landmark-{theme.Landmark}.svg";

    private static string FileOf(Ornament ornament) => $"art/{ornament.Picture}.svg";

    private string ReadText(string file) => File.ReadAllText(_sources.PathOf(file));

    private static WorldTheme ThemeOf(string environment) => WorldThemes.Of(UnitMap.GetEnvironmentFromLabel(environment));

    private void Draw(Pen pen)
    {
        var (scale, ground) = _far ?? (1, Ridge.Ground.Middle);
        var top = ground - (scale * Ridge.Ground.Middle);
        pen.Fill(Outline.Box(new(0, 0, Width, top + (scale * Hidden))), Ink.Down(0, 720, [.. _theme.Sky]));
        if (!_theme.Swims)
        {
            if (_hasSun)
            {
                var sun = new Vector2(690, 175); // Nothing that flies hides it.
                pen.Fill(Outline.Circle(sun, 250), Ink.Round(sun, 250, Colour.White.WithAlpha(0.65f), Colour.Clear));
                pen.Fill(Outline.Circle(sun, 74), Colour.Hex("#FFF9E3"));
            }

            var cloud = Sprite.FromSvg(SvgFile.Sized(_sources.PathOf(Cloud)))!; // It is a drawing of our own.
            foreach (var place in Clouds)
            {
                pen.Sprite(cloud, Rect.Around(new(place.X, place.Y), new(place.Z, place.Z * cloud.Size.Y / cloud.Size.X)), Colour.White.WithAlpha(0.9f));
            }
        }

        using var far = pen.Moved(new(0, top), scaleX: scale, scaleY: scale);
        var land = new Vector2(Width, Height - top) / scale;
        var back = land with { Y = Hidden };
        FarPainter.Draw(pen, _theme, land.X);
        var haze = SkyPainter.Haze(_theme);
        pen.Fill(Outline.Box(new(0, haze.From.Y, back.X, back.Y - haze.From.Y)), haze);
        DrawLandmark(pen, scale);
        Land(pen, Ridge.MiddleHills, back, _theme.Hills[0], Colour.Mix(_theme.Hills[0], _theme.Haze, 0.55f));
        Plants(pen, new(_theme, FarHaze), Ridge.MiddleHills, _farPlants, 0.5f, scale);
        Land(pen, Ridge.NearHills, back, _theme.Hills[1], Colour.Mix(_theme.Hills[1], _theme.Haze, 0.3f));
        Plants(pen, new(_theme, NearHaze), Ridge.NearHills, _nearPlants, 0.95f, scale);
        for (var i = 0; i < Math.Min(Ornaments.Length, _theme.Ornaments.Count) && _far is null; i++)
        {
            Stand(pen, _theme.Ornaments[i], new(Ornaments[i].X, Ridge.NearHills.At(Ornaments[i].X)), 0.06f);
        }

        var foot = _theme.Swims ? Colour.Mix(_theme.Hills[2], _theme.Path[1], 0.35f) : Colour.Mix(_theme.Hills[2], _theme.Front, 0.28f);
        Land(pen, Ridge.Ground, land, Colour.Mix(_theme.Hills[2], Colour.White, 0.14f), foot);
        for (var i = 0; i < Tufts.Length && !_theme.Swims && _far is null; i++)
        {
            GrassPainter.Draw(pen, _theme, Tufts[i], i);
        }
    }

    private static void Land(Pen pen, Ridge ridge, Vector2 size, Colour top, Colour foot) =>
        HillPainter.Fill(pen, ridge, size.X, size.Y, Ink.Down(ridge.Highest, ridge.Highest + 260, top, foot), Colour.Mix(top, Colour.White, 0.38f));

    private void Plants(Pen pen, PlantPainter painter, Ridge ridge, ReadOnlySpan<float> places, float size, float scale)
    {
        for (var i = 0; i < places.Length; i++)
        {
            var x = places[i] / scale;
            using var _ = pen.Moved(new(x, ridge.At(x) + 8), scaleX: size, scaleY: size);
            painter.Draw(pen, _theme.Plants[(i + 1) % _theme.Plants.Count]);
        }
    }

    private void DrawLandmark(Pen pen, float scale)
    {
        if (_landmark.Width == 0)
        {
            return;
        }

        var picture = Sprite.FromSvg(SvgFile.Sized(_sources.PathOf(LandmarkOf(_theme))))!; // It is a drawing of our own.
        var size = picture.Size * MathF.Min(FarAway, (_landmark.Width - LandmarkMargin) / picture.Size.X);
        var place = new Rect((((Width / 2) + _landmark.Middle) / scale) - (size.X / 2), LandmarkFoot - size.Y, size.X, size.Y);
        if (place.Y > LowestTop)
        {
            return;
        }

        pen.Sprite(picture, place);
        pen.Halo(picture, place, 0, _theme.Haze.WithAlpha(FarHaze));
    }

    private void Stand(Pen pen, Ornament ornament, Vector2 foot, float haze)
    {
        var svg = ornament.IsOwn
            ? SvgFile.Sized(_sources.PathOf(FileOf(ornament)))
            : _sources.Emoji.DrawingOf(ornament.Picture, "the table of worlds", ornament.Picture);
        var picture = Sprite.FromSvg(svg)!; // Both are drawings.
        var size = new Vector2(ornament.Size * 1.1f);
        var place = Rect.Around(foot - new Vector2(0, ornament.Height + (size.Y * 0.45f)), size);
        pen.Sprite(picture, place);
        pen.Halo(picture, place, 0, _theme.Haze.WithAlpha(haze));
    }
}
