using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentPack.Drawings;
using ContentPack.Lessons;
using ContentPack.Stage;
using SkiaSharp;
using Zerin.Engine;

namespace ContentPack.Games.Books;

/// <summary>A thing as it is drawn, and what is said when a child taps it.</summary>
public sealed partial class PropDrawing
{
    private static readonly Dictionary<string, string> Hellos = new()
    {
        ["Kivo"] = "Hello!",
        ["Pip"] = "Hello!",
        ["Gus"] = "Yum!",
        ["Mo"] = "Hello!",
    };

    // So far into a gesture it is easiest to read.
    private const double UsualMoment = 0.42;
    private const string ShadeColour = "#261F2B";

    // Nobody takes a tree behind an ant for a part of it.
    private const float SmallestOfLarge = 250;

    // In the drawings of all friends. What begins a little above a head seems to stand on it.
    private static readonly Vector2 FeetOfFigures = new(160, 350);
    private static readonly SKRect HeadOfFigures = new(16, -30, 306, 196);

    // In a film each part of a friend is drawn by itself: where two lie over each other, it would be darker.
    private const string SolidShade = "#352D33";

    private readonly Prop _prop;

    // Friends are drawn in the middle of a gesture, which takes a while: only when a page has changed.
    private readonly Lazy<string> _svg;
    private readonly string _look;
    private readonly float _boxHeight;
    private readonly float _foot;
    private readonly double _second;

    private PropDrawing(Prop prop, Course course, IReadOnlyList<PropDrawing> friends, Func<string, Exception> mistake)
    {
        _prop = prop;
        (Foot, Grip) = FindPlace(course, friends, mistake);
        IsBack = Has("back");
        (From, Until) = (Second("from") ?? Grip?.Holder.From ?? 0, Second("until") ?? Grip?.Holder.Until);
        var words = prop.What.Split(' ');
        if (Hellos.TryGetValue(words[0], out var hello))
        {
            var name = words[0].ToLowerInvariant();
            _second = words.Length > 2 ? double.Parse(words[2], CultureInfo.InvariantCulture) : UsualMoment;
            var gesture = course.Films.ClipOf(name, words.ElementAtOrDefault(1) ?? "idle")?.Name ??
                throw mistake($"{words[0]} can't do \"{words[1]}\"; docs/skeletons.md names all gestures");
            var figure = course.Films.FigureOf(name);
            var patches = Value("with") is { } art ? SvgFile.Read(course.Sources.PathOf($"books/art/{art}.svg")) : null;
            _svg = new(() => Painted(PutOn(FigurePose.Draw(figure, gesture, _second, Without), patches)));
            _look = figure.Recipe + patches;
            Friend = (name, gesture);
            var isChanged = Value("paint") is not null || Has("shade") || patches is not null;
            PaintedFigure = isChanged ? new(() => SvgFigure.Read(Painted(PutOn(figure.Svg, patches))).Write().Atlas) : null;
            (_boxHeight, _foot) = (360, FigurePose.Margin + FeetOfFigures.Y);
            Head = IsBack || Tint is not null ? null : Around(ToPage(figure, "head"));
            (Names, Voice) = ([name], (name, hello));
        }
        else
        {
            // "white-sheep" is a sheep, too.
            var word = course.FindWord(prop.What) ?? course.FindWord(prop.What.Split('-')[^1]) ??
                course.AllWords.FirstOrDefault(word => word.Picture == prop.What);
            _look = Painted(DrawThing(course));
            if (!HasShadow && Grip is null && !IsMirrored && Tint is null && File.Exists(course.Sources.PathOf($"books/art/flying-{prop.What}.svg")))
            {
                throw mistake($"it stands on its feet in the air; in the air it is a \"flying-{prop.What}\"");
            }

            _svg = new(() => HasShadow ? StageLook.StandOnGround(_look) : _look);
            (_boxHeight, _foot) = (SvgFile.SizeOf(_look).Height, SvgFile.SizeOf(_look).Height);
            Head = word?.Category == "animals" && Height > SmallestOfLarge && !IsBack && Tint is null ? UpperHalf : null;
            (Names, Voice) = (word is null ? [prop.What] : [.. word.Text.ToLowerInvariant().Split(' ')], word is null ? null : ("narrator", word.Text));
            Hand = Grip is { IsHand: true } && word?.Category != "clothes" ? new(Grip, course.Films.FigureOf(Grip.Holder.Names[0])) : null;
        }

        Names = Value("named") is { } more ? [.. Names, more] : Names;
    }

    /// <summary>The hand that lies around a thing: without it, the thing would be in front of the hand, and nobody held it.</summary>
    private PropDrawing(Grip grip, FigureDrawing figure)
    {
        var holder = grip.Holder;
        _svg = new(() => FigurePose.DrawHand(figure, holder.Friend!.Value.Gesture, holder._second, grip.Part, Grip.Palm)); // Only friends have hands.
        (_look, _boxHeight, _foot) = ("", FigurePose.Height, FigurePose.Height);
        _prop = new("hand", "", holder.Height * FigurePose.Height / 360, holder._prop.How);
        var middle = Vector2.Transform(FigurePose.Middle, holder.OnPage);
        (Foot, Grip, Names, From, Until) = (new(middle.X, middle.Y + (Height / 2)), grip, ["hand"], holder.From, holder.Until);
    }

    /// <summary>All things of a picture. What somebody has in his hand finds him among them.</summary>
    public static PropDrawing[] ReadAll(IEnumerable<Prop> props, Course course, Func<string, string, Exception> mistake)
    {
        var all = props.ToArray();
        var friends = new Dictionary<Prop, PropDrawing>(ReferenceEqualityComparer.Instance);
        foreach (var prop in all.Where(static prop => Hellos.ContainsKey(prop.What.Split(' ')[0])))
        {
            friends[prop] = new(prop, course, [], rule => mistake(prop.What, rule));
        }

        return [.. all.Select((prop, at) => friends.GetValueOrDefault(prop) ?? new(prop, course, HoldersAt(at), rule => mistake(prop.What, rule)))];

        // Who is there twice has the thing that stands behind him in the list.
        PropDrawing[] HoldersAt(int at) =>
            [.. all.Take(at).Reverse().Concat(all.Skip(at)).Select(other => friends.GetValueOrDefault(other)).OfType<PropDrawing>()];
    }

    /// <summary>The drawing alone; of a friend, in the middle of its gesture.</summary>
    public string Svg => _svg.Value;

    /// <summary>A friend's name and what it does: "kivo", "wave". Null for things.</summary>
    public (string Name, string Gesture)? Friend { get; }

    /// <summary>The part of a friend that it has given away, such as its scarf.</summary>
    public string? Without => Value("without");

    /// <summary>The pictures of a friend that has taken another colour; null for its own.</summary>
    public Lazy<string>? PaintedFigure { get; }

    public bool IsFlipped => Has("flip");

    /// <summary>Upside down in the water.</summary>
    public bool IsMirrored => Has("mirror");

    /// <summary>The colour that a film gives all of it; null for its own.</summary>
    public string? Tint => Has("shade") ? "#FFFFFF" : IsMirrored ? "#E4F4FF" : Has("pale") ? "#FFFFFFAF" : null;

    /// <summary>With the clock.</summary>
    public float Degrees => Value("turn") is { } degrees ? float.Parse(degrees, CultureInfo.InvariantCulture) : 0;

    /// <summary>Everything that its look depends on.</summary>
    public string Recipe => $"{_prop} {_look}";

    public SKPoint Foot { get; }

    /// <summary>Who has it, and where; null for what stands for itself.</summary>
    internal Grip? Grip { get; }

    /// <summary>Of whoever holds it; null for what nobody has in his hand, and for what he wears there.</summary>
    internal PropDrawing? Hand { get; }

    /// <summary>Where the head of a friend is on the page, or the upper half of a large animal; null for all others, and for what is only a picture.</summary>
    public SKRect? Head { get; }

    private SKRect UpperHalf => SKRect.Create(Foot.X - (Width / 2), Foot.Y - Height, Width, Height / 2);

    private float Width => SvgFile.SizeOf(_look).Width * Height / _boxHeight;

    /// <summary>It belongs to the place: nobody speaks of it, and it never moves.</summary>
    public bool IsBack { get; }

    /// <summary>The words that mean it.</summary>
    public IReadOnlyList<string> Names { get; }

    /// <summary>All that a text may call it, and what it stands for though nobody sees it, with "-" between them.</summary>
    public string Seen => string.Join('-', [_prop.What, .. Names, Value("unseen") ?? ""]);

    /// <summary>In which second of its page it comes.</summary>
    public double From { get; }

    /// <summary>In which second it has gone, to make room for something else; null for what stays.</summary>
    public double? Until { get; }

    /// <summary>The word at which it comes, from where the picture shows it before, if it does. Null for what is there from the beginning.</summary>
    public string? Then => Value("then") ?? Value("also");

    /// <summary>It comes in addition to what is there already, as one more of several.</summary>
    public bool IsOneMore => Has("also");

    /// <summary>Who says what when it is tapped; null for nobody.</summary>
    public (string Speaker, string Text)? Voice { get; }

    /// <summary>What stands on the ground darkens it.</summary>
    public bool HasShadow => !Has("air") && !IsMirrored && Grip is null && Foot.Y > 560;

    public float Height => (float)_prop.Height;

    public void Draw(SKCanvas canvas)
    {
        using var picture = Raster.Read(Svg);
        var (size, scale) = (picture.CullRect.Size, Height / _boxHeight);
        canvas.Save();
        canvas.Translate(Foot.X, Foot.Y);
        if (Value("turn") is { } degrees)
        {
            canvas.RotateDegrees(float.Parse(degrees, CultureInfo.InvariantCulture), 0, -Height / 2);
        }

        canvas.Scale(Has("flip") ? -scale : scale, IsMirrored ? -scale : scale);
        canvas.Translate(-size.Width / 2, -_foot);
        using var shade = Has("shade") ? SKColorFilter.CreateBlendMode(SKColor.Parse(ShadeColour), SKBlendMode.SrcIn) : null;
        var strength = Has("shade") ? 235 : Has("pale") ? 175 : IsMirrored ? 215 : 255;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)strength), ColorFilter = shade };
        canvas.DrawPicture(picture, paint);
        canvas.Restore();
        Hand?.Draw(canvas);
    }

    /// <summary>Where it leaves any colour, in whole pixels of the two pages.</summary>
    public SKRectI FindBounds()
    {
        const int Rough = 4;
        using var picture = Raster.Read(Svg);
        // Turned, it may reach as far to the side as it is high, and the other way round.
        var reach = Math.Max(Height, picture.CullRect.Width * Height / _boxHeight);
        var around = SKRectI.Create(Roughly(Foot.X - reach), Roughly(Foot.Y - (reach * 1.6f)), Roughly(reach * 2), Roughly(reach * 2.9f));
        using var pixels = new SKBitmap(new SKImageInfo(Math.Max(1, around.Width), Math.Max(1, around.Height), SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(pixels))
        {
            canvas.Clear();
            canvas.Translate(-around.Left, -around.Top);
            canvas.Scale(1f / Rough);
            Draw(canvas);
        }

        var (left, top, right, bottom) = (pixels.Width, pixels.Height, 0, 0);
        for (var y = 0; y < pixels.Height; y++)
        {
            for (var x = 0; x < pixels.Width; x++)
            {
                if (pixels.GetPixel(x, y).Alpha > 0)
                {
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
                }
            }
        }

        return new((around.Left + left - 1) * Rough, (around.Top + top - 1) * Rough, (around.Left + right + 1) * Rough, (around.Top + bottom + 1) * Rough);

        static int Roughly(float pixels) => (int)pixels / Rough;
    }

    /// <summary>From a friend's drawing, in which a part is at rest, to where it is on the page.</summary>
    internal Matrix3x2 ToPage(FigureDrawing figure, string part) =>
        FigurePose.Follow(figure, Friend!.Value.Gesture, _second, part) * OnPage; // Only friends have parts.

    /// <summary>From a friend's drawing to the page.</summary>
    private Matrix3x2 OnPage
    {
        get
        {
            var size = Height / _boxHeight;
            return Matrix3x2.CreateTranslation(-FeetOfFigures) * Matrix3x2.CreateScale(IsFlipped ? -size : size, IsMirrored ? -size : size) *
                Matrix3x2.CreateRotation(Degrees * MathF.PI / 180, new(0, -Height / 2)) * Matrix3x2.CreateTranslation(Foot.X, Foot.Y);
        }
    }

    /// <summary>Patches such as mud belong to the parts of the body whose names they have, and go wherever these go.</summary>
    private static string PutOn(string figure, XElement? patches)
    {
        if (patches is null)
        {
            return figure;
        }

        var drawing = XElement.Parse(figure);
        foreach (var patch in patches.Elements(SvgFile.Space + "g"))
        {
            // Over the part's own shapes, and below what has its own joint there, such as eyes.
            var part = drawing.Descendants().First(group => group.Attribute("id")?.Value == patch.Attribute("id")?.Value);
            part.Elements().Last(static shape => shape.Attribute("data-pivot") is null).AddAfterSelf(patch.Elements());
        }

        return drawing.ToString(SaveOptions.DisableFormatting);
    }

    private static SKRect Around(Matrix3x2 toPage)
    {
        var head = HeadOfFigures;
        Vector2[] corners = [new(head.Left, head.Top), new(head.Right, head.Top), new(head.Left, head.Bottom), new(head.Right, head.Bottom)];
        corners = Array.ConvertAll(corners, corner => Vector2.Transform(corner, toPage));
        var (across, down) = (corners.Select(static corner => corner.X), corners.Select(static corner => corner.Y));
        return new(across.Min(), down.Min(), across.Max(), down.Max());
    }

    private string DrawThing(Course course)
    {
        var drawing = course.FindWord(_prop.What)?.Picture ?? _prop.What;
        if (Value("bitten") is { } bites)
        {
            return StageLook.Draw(course.Sources, drawing, null, int.Parse(bites, CultureInfo.InvariantCulture), "content/books", _prop.What);
        }

        var own = course.Sources.PathOf($"books/art/{_prop.What}.svg");
        return File.Exists(own) ? SvgFile.Sized(own) : course.Sources.Emoji.DrawingOf(drawing, "content/books", _prop.What);
    }

    /// <summary>Two numbers, or a friend and where he has it: "gus mouth", "kivo hand 20 -10".</summary>
    private (SKPoint Foot, Grip? Grip) FindPlace(Course course, IReadOnlyList<PropDrawing> friends, Func<string, Exception> mistake)
    {
        var at = _prop.At.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = at.Select(static word => float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : float.NaN).ToArray();
        if (numbers is [var x, var y] && !numbers.Any(float.IsNaN))
        {
            return (new(x, y), null);
        }

        if (at is not ([_, _] or [_, _, _, _]) || !Grip.IsSpot(at[1]) || numbers.Skip(2).Any(float.IsNaN))
        {
            throw mistake($"\"{_prop.What}\" needs a place of two numbers, such as 700 790, or a friend who has it: kivo hand ({Grip.AllSpots})");
        }

        var holder = friends.FirstOrDefault(friend => friend.Names[0] == at[0]) ?? throw mistake($"{at[0]} isn't there to have it");
        var grip = new Grip(holder, course.Films.FigureOf(at[0]), at[1], at.Length == 4 ? new(numbers[2], numbers[3]) : default);
        return (new(grip.Place.X, grip.Place.Y + (grip.IsStanding ? 0 : Height / 2)), grip);
    }

    private double? Second(string name) => Value(name) is { } second ? double.Parse(second, CultureInfo.InvariantCulture) : null;

    private bool Has(string word) => _prop.How.Split(' ').Contains(word);

    /// <summary>The word behind that one.</summary>
    private string? Value(string name) => _prop.How.Split(' ').SkipWhile(word => word != name).ElementAtOrDefault(1);

    /// <summary>Dipped into paint, if that was asked for: everything yellow takes the new colour, as light or as dark as it was.</summary>
    private string Painted(string svg)
    {
        if (Has("shade"))
        {
            // Whoever stands behind it is one dark shape, also in a film.
            return AnyColour().Replace(svg, SolidShade);
        }

        if (Value("paint") is not { } colour)
        {
            return svg;
        }

        SKColor.Parse(colour).ToHsl(out var hue, out var strength, out var light);
        return ColourCode().Replace(svg, match =>
        {
            SKColor.Parse(match.Value).ToHsl(out var oldHue, out var oldStrength, out var oldLight);
            if (oldHue is < 32 or > 62 || oldStrength < 50)
            {
                return match.Value;
            }

            var painted = SKColor.FromHsl(hue, strength, Math.Clamp(light + ((oldLight - 62) * 0.8f), 8, 94));
            return $"#{painted.Red:X2}{painted.Green:X2}{painted.Blue:X2}";
        });
    }

    [GeneratedRegex("#[0-9A-Fa-f]{6}\\b")]
    private static partial Regex ColourCode();

    [GeneratedRegex("#([0-9A-Fa-f]{6}|[0-9A-Fa-f]{3})\\b")]
    private static partial Regex AnyColour();
}
