using ContentPack.Drawings;
using ContentPack.Lessons;
using SkiaSharp;

namespace ContentPack.Games.Books;

/// <summary>
/// One picture over two pages, or over one. What stands wholly on a page is a picture of its own, so that it can move; all else
/// belongs to the ground.
/// </summary>
public sealed class SpreadPicture
{
    public const int PageWidth = 380 * PageText.Pixels;
    public const int PageHeight = 520 * PageText.Pixels;

    /// <summary>Where the picture ends and the paper for the text begins.</summary>
    public const int Edge = (int)(PageText.Top * PageText.Pixels);

    // Below the foot, by its height.
    private const float ShadowDepth = 0.08f;

    private static readonly SKColor Paper = SKColor.Parse("#FFFAF0");

    private readonly PropDrawing[] _props;
    private readonly string _place;
    private readonly int _bottom;
    private readonly Lazy<Living[]> _living;

    /// <param name="pages">How many pages it covers: 2, or 1 for a cover, which has no text below.</param>
    public SpreadPicture(Course course, string place, IEnumerable<PropDrawing> props, int pages)
    {
        _props = [.. props];
        _place = BookPlace.Draw(course, place, _props);
        (Place, Pages, _bottom) = (place, pages, pages == 1 ? PageHeight : Edge);
        _living = new(FindLiving);
    }

    /// <summary>One of books/places.</summary>
    public string Place { get; }

    public int Pages { get; }

    public IEnumerable<PropDrawing> Props => _props;

    /// <summary>What comes later than the picture needs to have come before somebody speaks.</summary>
    public double SecondsToWait => _props.Max(static prop => prop.From);

    public string Recipe => $"{_place} {string.Concat(_props.Select(static prop => prop.Recipe))}";

    /// <summary>Its moving things, each with its place in pixels of its page.</summary>
    public IReadOnlyList<Living> Things => _living.Value;

    /// <summary>How many pictures of things there may be at most.</summary>
    public int Count => _props.Length;

    public byte[] DrawGround(int page, Action<SKCanvas>? drawText = null) => Raster.Draw(PageWidth, PageHeight, canvas =>
    {
        canvas.Translate(-page * PageWidth, 0);
        using (var place = Raster.Read(_place))
        {
            canvas.DrawPicture(place);
        }

        foreach (var prop in _props.Where(prop => prop.HasShadow && !Crossing.IsPassing(_props, prop)))
        {
            DrawShadow(canvas, prop);
        }

        foreach (var prop in _props.Where(prop => !Things.Any(thing => thing.Prop == prop)))
        {
            prop.Draw(canvas);
        }

        if (Pages > 1)
        {
            using var paper = new SKPaint { Color = Paper, IsAntialias = true };
            canvas.DrawRect(0, Edge, PageWidth * Pages, PageHeight - Edge, paper);
        }

        drawText?.Invoke(canvas);
    }, isOpaque: true);

    public byte[] DrawThing(int number)
    {
        if (number >= Things.Count)
        {
            return Raster.Draw(1, 1, static _ => { });
        }

        var thing = Things[number];
        return Raster.Draw(thing.Place.Width, thing.Place.Height, canvas =>
        {
            canvas.Translate(-thing.Place.Left - (thing.Page * PageWidth), -thing.Place.Top);
            if (thing.Prop.HasShadow && Crossing.IsPassing(_props, thing.Prop))
            {
                // Who comes and goes takes his shadow along.
                canvas.Save();
                canvas.ClipRect(new(0, 0, PageWidth * Pages, Edge));
                DrawShadow(canvas, thing.Prop);
                canvas.Restore();
            }

            thing.Prop.Draw(canvas);
        });
    }

    private static void DrawShadow(SKCanvas canvas, PropDrawing prop)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        using var shade = new SKPaint { Color = SKColor.Parse("#2B2F5E").WithAlpha(60), IsAntialias = true, MaskFilter = blur };
        var width = prop.Height * 0.34f;
        canvas.DrawOval(prop.Foot.X, prop.Foot.Y - (width * 0.02f), width, width * 0.17f, shade);
    }

    private Living[] FindLiving() =>
    [
        .. from prop in _props
           where !prop.IsBack && Pages > 1
           let bounds = WithShadow(prop)
           let page = Math.Clamp((bounds.Left + bounds.Right) / 2 / PageWidth, 0, Pages - 1)
           let place = SKRectI.Create(bounds.Left - (page * PageWidth), bounds.Top, bounds.Width, bounds.Height)
           where place.Left >= 0 && place.Right <= PageWidth && place.Top >= 0 && place.Bottom <= _bottom + 8
           select new Living(prop, page, place),
    ];

    private SKRectI WithShadow(PropDrawing prop)
    {
        var bounds = prop.FindBounds();
        var end = Math.Min(Edge, (int)(prop.Foot.Y + (prop.Height * ShadowDepth)));
        return prop.HasShadow && Crossing.IsPassing(_props, prop) ? bounds with { Bottom = Math.Max(bounds.Bottom, end) } : bounds;
    }

    public sealed record Living(PropDrawing Prop, int Page, SKRectI Place);
}
