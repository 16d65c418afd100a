/*
 * Turns a plant kind into a picture for one theme and one strength of haze, both fixed for the
 * life of the painter. SpriteOf draws a kind when it is first asked for and keeps the sprite; Draw
 * does the actual work and can also be called with a pen directly. Draw picks the shapes by kind
 * and leaves crowns, fir tiers, palm leaves and seaweed to helpers. Theme colours pass through
 * Mixed before they reach the pen, while the static Kelp takes its colour as given, so that
 * FrontPainter can use it without haze.
 */
using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Draws plants in the colours of their world. Each stands on the point (0, 0) and grows upwards.</summary>
internal sealed class PlantPainter(WorldTheme theme, float haze)
{
    private const float Width = 340;
    private const float Height = 400;
    /// <summary>
    /// The foot lies 30 pixels above the lower edge, which leaves room for what reaches below zero,
    /// such as trunk ends and the hem of a rock. A plant has 370 pixels upwards and 170 to each
    /// side; the baobab comes to 318.
    /// </summary>
    private const float Foot = 370;

    private static readonly Colour Grey = Colour.Hex("#A8A3A0");

    /// <summary>
    /// The kind alone is enough as a key, because theme and haze can't change within one painter.
    /// </summary>
    private readonly Dictionary<PlantKind, Sprite> _sprites = [];

    /// <summary>
    /// The theme must give at least three leaf colours, since the indexes 0 to 2 are read without a
    /// check.
    /// </summary>
    private Colour Light => Mixed(theme.Leaves[0]);
    private Colour Shade => Mixed(theme.Leaves[1]);
    private Colour Trunk => Mixed(theme.Leaves[2]);

    // Where rocks stand between the plants, the third colour is theirs.
    private Colour Stone => theme.Plants.Contains(PlantKind.Rock) ? Trunk : Mixed(Colour.Mix(Grey, theme.Hills[1], 0.2f));
    /// <summary>
    /// Bushes take the colour of the near hills, darkened towards the front leaves, and not the
    /// leaf colours, so they match the ground they grow on.
    /// </summary>
    private Colour BushLight => Mixed(Colour.Mix(theme.Hills[1], theme.Front, 0.22f));
    private Colour BushShade => Mixed(Colour.Mix(theme.Hills[1], theme.Front, 0.5f));

    /// <summary>A sprite whose pivot is the plant's foot. All plants of a kind share it.</summary>
    public Sprite SpriteOf(PlantKind kind)
    {
        if (!_sprites.TryGetValue(kind, out var sprite))
        {
            sprite = _sprites[kind] = Sprite.Draw(
                Width,
                Height,
                pen =>
                {
                    // Moves the origin to (170, 370), so that the shapes can count from the foot:
                    // y is negative above the ground and positive below it.
                    using var _ = pen.Moved(new(Width / 2, Foot));
                    Draw(pen, kind);
                },
                new(0.5f, 1 - (Foot / Height)));
        }

        return sprite;
    }

    /// <summary>
    /// Draws at the pen's current origin. A new PlantKind needs a case here, or the default throws.
    /// </summary>
    public void Draw(Pen pen, PlantKind kind)
    {
        switch (kind)
        {
            case PlantKind.RoundTree:
                pen.Stroke(Outline.Path("M0 6C-4 -50 4 -80 0 -120"), Trunk, 24);
                pen.Stroke(Outline.Path("M0 -70Q30 -90 44 -130M0 -60Q-28 -80 -44 -116"), Trunk, 13);
                // Each circle is x, y and radius. The crown comes after the branches and hides
                // their ends.
                Crown(pen, [new(-76, -150, 56), new(-30, -206, 64), new(40, -212, 66), new(84, -152, 54), new(4, -146, 62)]);
                break;
            case PlantKind.Bush:
                Crown(pen, [new(-46, -34, 44), new(8, -56, 54), new(58, -30, 40)], BushLight, BushShade);
                break;
            case PlantKind.Fir:
                pen.Fill(Outline.Box(new(-13, -60, 26, 66), 8), Trunk);
                // From the lowest tier to the highest, as each one covers the tip of the one
                // before: the first ends at -160, and the second has its foot at -120.
                Tier(pen, -40, 108, 120);
                Tier(pen, -120, 88, 110);
                Tier(pen, -196, 66, 96);
                break;
            case PlantKind.Palm:
                Palm(pen);
                break;
            case PlantKind.Baobab:
                pen.Fill(Outline.Path("M-40 8C-30 -60 -44 -150 -34 -200H34C44 -150 30 -60 40 8Z"), Trunk);
                pen.Stroke(Outline.Path("M-24 -190Q-40 -230 -86 -240M24 -190Q40 -230 86 -240M0 -190V-250"), Trunk, 18);
                Crown(pen, [new(-92, -252, 40), new(0, -272, 46), new(92, -252, 40), new(-44, -262, 36), new(46, -262, 36)]);
                break;
            case PlantKind.FlatTree:
                pen.Stroke(Outline.Path("M0 6C-4 -50 6 -90 0 -130"), Trunk, 20);
                pen.Stroke(Outline.Path("M0 -110Q-40 -150 -80 -176M0 -120Q44 -150 84 -180M0 -120V-190"), Trunk, 12);
                Crown(pen, [new(-104, -186, 32), new(-52, -204, 40), new(6, -214, 44), new(64, -204, 40), new(112, -188, 30)]);
                break;
            case PlantKind.Cypress:
                pen.Fill(Outline.Box(new(-9, -40, 18, 46), 6), Trunk);
                pen.Fill(Outline.Path("M0 -300C34 -240 50 -140 40 -60C34 -20 -34 -20 -40 -60C-50 -140 -34 -240 0 -300Z"), Shade);
                pen.Fill(Outline.Path("M-6 -284C20 -230 30 -140 22 -70C14 -36 -32 -36 -36 -70C-42 -140 -30 -226 -6 -284Z"), Light);
                break;
            case PlantKind.Cactus:
                pen.Stroke(Outline.Path("M0 6V-190M0 -60C-60 -62 -66 -90 -66 -132M0 -88C56 -90 62 -118 62 -160"), Shade, 46);
                // Nearly the same lines again, thinner and a little to the left: the stem keeps
                // about 3 pixels of shade on its left and 15 on its right.
                pen.Stroke(Outline.Path("M-6 0V-188M-4 -66C-56 -66 -70 -90 -70 -130M6 -94C52 -94 58 -118 58 -158"), Light, 28);
                break;
            case PlantKind.Rock:
                pen.Fill(Outline.Path("M-92 8C-96 -30 -70 -74 -30 -92C10 -108 60 -90 78 -50C88 -30 94 -10 92 8Z"), Stone);
                pen.Fill(Outline.Path("M-74 -10C-70 -44 -50 -70 -22 -80C6 -88 30 -80 40 -62C10 -58 -20 -44 -34 -6Z"), Colour.Mix(Stone, Colour.White, 0.3f));
                break;
            // The three corals share out the leaf colours: Branches takes the first, Fan the
            // second and Brain the third.
            case PlantKind.Branches:
                pen.Stroke(
                    Outline.Path("M0 10V-150M0 -40C-50 -50 -66 -80 -66 -130M0 -70C50 -80 62 -110 60 -160M-62 -92C-90 -100 -100 -120 -100 -146M58 -122C84 -130 96 -150 96 -176"),
                    Light,
                    26);
                break;
            case PlantKind.Fan:
                pen.Fill(Outline.Path("M-14 10C-20 -30 -110 -50 -110 -120C-110 -190 -50 -220 0 -220C50 -220 110 -190 110 -120C110 -50 20 -30 14 10Z"), Shade);
                pen.Stroke(Outline.Path("M0 -30V-180M-6 -40C-40 -70 -60 -100 -66 -140M6 -40C40 -70 60 -100 66 -140"), Colour.Mix(Shade, Colour.White, 0.3f), 9);
                break;
            case PlantKind.Kelp:
                // These greens are fixed, so only the haze of the theme changes them.
                Kelp(pen, -44, 210, 40, 12, Mixed(Colour.Hex("#23A78C")));
                Kelp(pen, 0, 290, 44, -14, Mixed(Colour.Hex("#35BE90")));
                Kelp(pen, 44, 170, 38, 10, Mixed(Colour.Hex("#66D397")));
                break;
            case PlantKind.Brain:
                pen.Fill(Outline.Path("M-90 10C-96 -80 -50 -112 0 -112C50 -112 96 -80 90 10Z"), Ink.Down(-112, 10, Colour.Mix(Trunk, Colour.White, 0.2f), Trunk));
                pen.Stroke(Outline.Path("M-50 -10C-56 -50 -30 -80 -6 -78M0 -10C-10 -40 10 -60 34 -62M50 -6C44 -24 56 -34 66 -36"), Colour.Mix(Trunk, Colour.White, 0.4f), 8);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(kind), kind, "Nobody has drawn this plant yet.");
        }
    }

    private Colour Mixed(Colour colour) => Colour.Mix(colour, theme.Haze, haze);

    /// <summary>A blade of seaweed that sways as it grows.</summary>
    public static void Kelp(Pen pen, float x, float height, float width, float sway, Colour colour)
    {
        // Points are taken at 25 heights, from 10 below the ground up to 10 - height. A blade of
        // height 290 ends at -280.
        const int Parts = 24;
        var (left, right, vein) = (new List<Vector2>(), new List<Vector2>(), new List<Vector2> { new(x, 10) });
        for (var i = 0; i <= Parts; i++)
        {
            var share = i / (float)Parts;
            // The sine is 0 at the root, which therefore stays at x. It runs through slightly more
            // than one wave, and its swing grows from 0.3 to 1.3 times sway.
            var middle = x + (sway * MathF.Sin(share * 6.5f) * (0.3f + share));
            // With a width of 40, half is about 12 at the root, 21 at its widest a little below
            // the middle, and 0 at the tip, where the extra pixel is left out. Max is needed
            // because the sine of a rounded pi can fall just below zero, and Pow would make NaN of
            // that.
            var half = (width / 2 * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * (0.12f + (share * 0.88f)))), 0.6f)) + (i == Parts ? 0 : 1);
            var y = 10 - (share * height);
            left.Add(new(middle - half, y));
            right.Add(new(middle + half, y));
            // The root is already in the list, and the vein stops at 20 of 24 parts, before the
            // blade gets too narrow for it.
            if (i is > 0 and < Parts - 3)
            {
                vein.Add(new(middle, y));
            }
        }

        // The outline goes up the left side and down the right one; without the turn it would
        // cross itself.
        right.Reverse();
        pen.Fill(Outline.Line([.. left, .. right], closed: true), colour);
        pen.Stroke(Outline.Line([.. vein]), Colour.Mix(colour, Colour.White, 0.22f), 5);
    }

    private void Crown(Pen pen, Vector3[] circles) => Crown(pen, circles, Light, Shade);

    // The light ones are a little smaller and shifted to the upper left, from where the sun shines.
    private static void Crown(Pen pen, Vector3[] circles, Colour light, Colour shade)
    {
        // Needs at least one circle. They are joined into one outline, so that the clip below
        // covers the whole crown.
        var crown = Ball(circles[0], 1, Vector2.Zero);
        foreach (var circle in circles[1..])
        {
            crown = crown.Joined(Ball(circle, 1, Vector2.Zero));
        }

        pen.Fill(crown, shade);
        using var _ = pen.Inside(crown);
        foreach (var circle in circles)
        {
            // For a radius of 50 the light ball has 46 and moves 7 to the left and 13 up. It would
            // stick out 9 at the top, which the clip cuts off, and leaves 17 of shade at the
            // bottom where no other ball covers it.
            pen.Fill(Ball(circle, 0.92f, new(-0.14f, -0.26f)), light);
        }
    }

    private static Outline Ball(Vector3 circle, float scale, Vector2 shift) =>
        Outline.Circle(new Vector2(circle.X, circle.Y) + (shift * circle.Z), circle.Z * scale);

    /// <summary>
    /// The tip is at foot - height and the corners are half to each side; the hem sags a little
    /// below foot.
    /// </summary>
    private void Tier(Pen pen, float foot, float half, float height)
    {
        // Invariant, because a culture with a decimal comma would write 37,8 for 37.8, and a path
        // reads that as two numbers.
        var shape = Outline.Path(FormattableString.Invariant(
            $"M0 {foot - height}Q{half * 0.35f} {foot - (height * 0.4f)} {half} {foot - 8}Q{half * 0.9f} {foot + 8} {half * 0.6f} {foot + 4}Q0 {foot + 22} {-half * 0.6f} {foot + 4}Q{-half * 0.9f} {foot + 8} {-half} {foot - 8}Q{-half * 0.35f} {foot - (height * 0.4f)} 0 {foot - height}Z"));
        pen.Fill(shape, Shade);
        using var inside = pen.Inside(shape);
        // The same shape in the light colour, moved up and to the left within the clip, leaves
        // shade along the right side and the hem.
        using var left = pen.Moved(new(-half * 0.22f, -8));
        pen.Fill(shape, Light);
    }

    private void Palm(Pen pen)
    {
        pen.Stroke(Outline.Path("M0 6C-10 -70 0 -140 26 -206"), Trunk, 22);
        // The two shaded leaves come first, so that the light ones lie over them. Angles are in
        // degrees from the right, and negative ones point upwards: -92 stands almost upright.
        foreach (var (angle, length, isLight) in new[] { (-164f, 118f, false), (-20f, 118f, false), (-128f, 116f, true), (-56f, 116f, true), (-92f, 96f, true), (170f, 92f, true), (8f, 92f, true) })
        {
            // Each leaf is drawn along the x axis and turned around the top of the trunk. The move
            // ends with each round, so the angles don't add up.
            using var _ = pen.Moved(new(26, -210), angle);
            pen.Fill(
                Outline.Path(FormattableString.Invariant($"M-8 -8Q{length * 0.5f} -44 {length} 4Q{length * 0.6f} 4 {length * 0.5f} 12Q{length * 0.25f} 0 -8 10Z")),
                isLight ? Light : Shade);
        }

        // Drawn last, to lie over the roots of the leaves.
        pen.Fill(Outline.Circle(new(14, -196), 11), Trunk);
        pen.Fill(Outline.Circle(new(38, -194), 11), Trunk);
    }
}
