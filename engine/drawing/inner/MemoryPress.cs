/*
 * Records drawing calls as a list of marks and, at the end of a picture, repaints the page from
 * them. Between BeginPicture and EndPicture the clip is applied as marks come in, so each carries
 * the pixels it may touch and drawing needs no clip stack. EndPicture closes what is open,
 * compares both lists, and takes each patch either straight from the marks or by way of the
 * ground, which keeps lower marks already drawn. Either way ends in Draw, which sends each mark to
 * our own pixel code or to Skia. The lists swap places with each picture, so the marks stay
 * readable until the next BeginPicture.
 */
using System.Numerics;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Draws pictures into plain memory. It first gathers everything that a picture consists of, compares that with the picture
/// before, and draws again only where something looks different. Skia can do everything; but most prints go a way of our own,
/// which takes a quarter of the time.
/// </summary>
internal sealed class MemoryPress(MemoryPage page) : IPress
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();

    // Skia's call for tinted pictures takes many.
    private readonly SKRect[] _part = new SKRect[1];
    /// <summary>
    /// Turns and moves nothing, because the canvas already carries the place of the mark.
    /// </summary>
    private readonly SKRotationScaleMatrix[] _place = [new(1, 0, 0, 0)];
    private readonly SKColor[] _tint = new SKColor[1];

    private readonly Patches _patches = new();
    /// <summary>
    /// Mark is the index of the shape's beginning, or -1 where no end has to be added: for a plain
    /// area or a shape without pixels.
    /// </summary>
    private readonly List<(int Mark, SKRectI ClipBefore)> _open = [];
    /// <summary>
    /// Kept from picture to picture; the same shape with another area needs another stencil.
    /// </summary>
    private readonly Dictionary<(ClipShape, SKRectI), Stencil> _stencils = [];

    // While a patch is drawn: the shapes that have begun there, and what was below them.
    private readonly List<int> _begun = [];
    /// <summary>
    /// One buffer for each depth of nesting, used again by later shapes at that depth.
    /// </summary>
    private readonly List<List<uint>> _saved = [];

    private Ground _ground = new(page.Area);
    private MarkList _marks = new();
    private MarkList _before = new();
    private SKRectI _clip;
    private bool _isFinished;
    private long _picture;

    public event Action? Finished;

    /// <summary>
    /// Counts marks, not calls: ends of shapes are included, and what the clip cut away is missing.
    /// </summary>
    public int CallCount => _marks.Count;
    public int Depth => _open.Count;

    /// <summary>Where the surface has changed since somebody last cleared this.</summary>
    public Patches Changed { get; } = new();

    public void BeginPicture()
    {
        // An unfinished list was never compared, so its marks have no numbers of their own to pass
        // on. Once it is empty, the next comparison finds nothing equal and reports each new mark
        // as changed.
        if (!_isFinished)
        {
            _marks.Clear(); // Nobody knows what of it can be seen.
        }

        (_marks, _before) = (_before, _marks);
        _marks.Clear();
        _open.Clear();
        (_clip, _isFinished) = (page.Area, false);
        _picture++;
    }

    public void EndPicture()
    {
        // Shapes get their final area and their end here, so this has to come before the
        // comparison.
        EndTo(0);
        _patches.Clear();
        // May put marks of the last picture in place of those that hardly moved, so drawing has to
        // wait for it.
        _marks.Compare(_before, _patches, _picture);
        _patches.Grow(_marks.All);
        foreach (var patch in _patches.All)
        {
            // Such a mark must not be drawn in pieces, so the patch is drawn in one go instead of
            // square by square.
            if (_marks.HasIndivisible(patch))
            {
                Draw(page, patch, _marks.FindFirstSeen(patch), _marks.Count);
            }
            else
            {
                DrawOnGround(patch);
            }

            Changed.Add(patch);
        }

        _isFinished = true;
        foreach (var (shape, stencil) in _stencils)
        {
            // One picture of absence is forgiven: a stencil last used in picture 7 survives
            // picture 8 and goes at the end of picture 9. Dictionary allows removal during this
            // loop, but an addition would make it throw.
            if (stencil.LastUsed < _picture - 1)
            {
                _stencils.Remove(shape);
            }
        }

        Finished?.Invoke();
    }

    /// <summary>
    /// Starts at the first mark, since the other page may hold nothing yet. Works until
    /// BeginPicture swaps the lists.
    /// </summary>
    public void DrawWhole(MemoryPage other) => Draw(other, other.Area, 0, _marks.Count);

    public void Fill(SKColor colour) => Add(new(MarkKind.Fill, _clip, Tint: colour));

    public void Add(Print print, in BatchKind kind, SKRect part, in Matrix3x2 place, SKColor tint)
    {
        // An exact print covers whole pixels: 8 by 8 at (10, 20) gives 10 to 18 and 20 to 28.
        // Others get a pixel more on each side for their smoothed edges. Bottom of a Rect is the
        // lesser y, which Cut turns into the top.
        var around = kind.IsExact
            ? Cut(new Rect(place.M31, place.M32, (int)part.Width, (int)part.Height), more: 0)
            : Cut(new Rect(0, 0, part.Width, part.Height).Through(place), more: 1);
        Add(new(MarkKind.Print, around, print, print.Version, kind, part, place, tint, IsIndivisible: !kind.IsExact && !HasOwnWay(kind)));
    }

    public void Add(IInk ink, in Matrix3x2 place, SKColor tint, float share)
    {
        var area = ink.DrawnArea;
        var around = Cut(new Rect(area.Left, area.Top, area.Width, area.Height).Through(place), more: 2);
        Add(new(MarkKind.Ink, around, ink, ink.Version, Place: place, Tint: tint, Amount: share, IsIndivisible: !ink.CanBeDivided(place)));
    }

    public void BeginArea(SKRectI area)
    {
        _open.Add((-1, _clip));
        _clip = Cut(new Rect(area.Left, area.Top, area.Width, area.Height), more: 0);
    }

    public void BeginShape(in ClipShape shape)
    {
        var around = Cut(shape.Around, more: 0);
        // The index is taken before the mark is added. Without pixels Add would drop the mark and
        // the index would point to a stranger; the empty clip then drops the content too.
        _open.Add((HasPixels(around) ? _marks.Count : -1, _clip));
        _clip = around;
        Add(new(MarkKind.Shape, around, Part: shape.Box, Place: shape.Place, Amount: shape.Radius, Degrees: shape.Degrees));
    }

    public void EndTo(int depth)
    {
        while (_open.Count > depth)
        {
            var (begin, clip) = _open[^1];
            _open.RemoveAt(_open.Count - 1);
            _clip = clip;
            if (begin >= 0)
            {
                // The reference points into the list's own memory, so nothing may be added until
                // this returns. The end then takes over the fitted area, so that a patch meets
                // both or neither.
                FitToContent(ref _marks.All[begin], begin);
                Add(new(MarkKind.End, _marks.All[begin].Around));
            }
        }
    }

    /// <summary>Gives back the memory that other screens have filled.</summary>
    public void TidyUp()
    {
        _ground.Dispose();
        _ground = new(page.Area);
    }

    public void Dispose()
    {
        _paint.Dispose();
        _ground.Dispose();
    }

    private static bool HasPixels(SKRectI area) => area.Width > 0 && area.Height > 0;

    /// <summary>
    /// Add and DrawPrint have to ask the same question: one decides by it whether a print can be
    /// divided, the other relies on it for its cast.
    /// </summary>
    private static bool HasOwnWay(in BatchKind kind) => Vector256.IsHardwareAccelerated && kind is { Filter: null, Sheet: MemorySheet };

    private void Add(in Mark mark)
    {
        if (HasPixels(mark.Around))
        {
            _marks.Add(mark);
        }
    }

    /// <summary>A piece of a pie reaches beyond everything.</summary>
    private void FitToContent(ref Mark begin, int index)
    {
        if (begin.Degrees < ClipShape.FullCircle)
        {
            var around = SKRectI.Empty;
            foreach (ref readonly var mark in _marks.All[(index + 1)..])
            {
                // The first area replaces the empty one, as a union with that would reach to the
                // corner at (0, 0).
                around = HasPixels(around) ? SKRectI.Union(around, mark.Around) : mark.Around;
            }

            begin = begin with { Around = around };
        }
    }

    /// <summary>The whole pixels of an area, as far as the clip leaves it.</summary>
    private SKRectI Cut(Rect area, float more) => new(
        (int)MathF.Floor(Math.Clamp(area.Left - more, _clip.Left, _clip.Right)),
        (int)MathF.Floor(Math.Clamp(area.Bottom - more, _clip.Top, _clip.Bottom)),
        (int)MathF.Ceiling(Math.Clamp(area.Right + more, _clip.Left, _clip.Right)),
        (int)MathF.Ceiling(Math.Clamp(area.Top + more, _clip.Top, _clip.Bottom)));

    /// <summary>Draws neighbours together over which the same marks have to be drawn.</summary>
    private void DrawOnGround(SKRectI patch)
    {
        // The inner loop sets bottom, so the patch needs at least one column.
        for (var (y, bottom) = (patch.Top, 0); y < patch.Bottom; y = bottom)
        {
            var (begun, first) = (patch.Left, -1);
            for (var (x, right) = (patch.Left, 0); x < patch.Right; x = right)
            {
                var square = _ground.SquareAt(x, y);
                (right, bottom) = (Math.Min(patch.Right, square.Right), Math.Min(patch.Bottom, square.Bottom));
                var next = LayGround(square, new(x, y, right, bottom));
                // If three squares return 5, 5 and 9, the first two are drawn together from mark 5
                // on, and the third from mark 9.
                if (next != first && first >= 0)
                {
                    Draw(page, new(begun, y, x, bottom), first, _marks.Count);
                    begun = x;
                }

                first = next;
            }

            Draw(page, new(begun, y, patch.Right, bottom), first, _marks.Count);
        }
    }

    /// <returns>The first mark that has to be drawn over it.</returns>
    private int LayGround(SKRectI square, SKRectI part)
    {
        // Asks for the whole square even if the patch needs just a part, because the ground keeps
        // whole squares.
        var first = _marks.FindFirstSeen(square);
        var top = _ground.FindTop(square, _marks, first, out var isKept);
        if (top > first)
        {
            if (!isKept)
            {
                Draw(_ground.Page, square, first, top);
            }

            _ground.Page.Pixels.CopyTo(page.Pixels, part);
        }

        return top;
    }

    /// <summary>
    /// Both ends of the range have to lie outside of shapes, or beginnings and ends would no longer
    /// pair up in _begun.
    /// </summary>
    private void Draw(MemoryPage target, SKRectI patch, int first, int end)
    {
        var marks = _marks.All;
        for (var i = first; i < end; i++)
        {
            ref readonly var mark = ref marks[i];
            var area = SKRectI.Intersect(mark.Around, patch);
            if (!HasPixels(area))
            {
                continue;
            }

            switch (mark.Is)
            {
                case MarkKind.Fill:
                    // Replaces the pixels instead of blending, so nothing below shows through even
                    // a transparent colour.
                    target.Pixels.Fill(area, (uint)SKPMColor.PreMultiply(mark.Tint));
                    break;
                case MarkKind.Print:
                    DrawPrint(target, area, mark);
                    break;
                case MarkKind.Ink:
                    DrawInk(target.Canvas, area, mark);
                    break;
                case MarkKind.Shape:
                    Begin(i, mark, target, area);
                    break;
                case MarkKind.End:
                    End(marks, target, area);
                    break;
            }
        }
    }

    private void DrawPrint(MemoryPage target, SKRectI area, in Mark mark)
    {
        if (!HasOwnWay(mark.Kind))
        {
            DrawBySkia(target.Canvas, area, mark);
            return;
        }

        var pixels = ((MemorySheet)mark.Kind.Sheet).Pixels; // Or there would be no own way.
        if (mark.Kind.IsExact)
        {
            pixels.CopyOn(target.Pixels, area, mark.Part, (int)mark.Place.M31, (int)mark.Place.M32, mark.Tint);
        }
        else
        {
            pixels.DrawOn(target.Pixels, area, mark.Part, mark.Place, mark.Tint);
        }
    }

    private static void DrawInk(SKCanvas canvas, SKRectI area, in Mark mark)
    {
        canvas.Save();
        // The clip is in pixels of the target, so it has to be set before the canvas takes on the
        // mark's place.
        canvas.ClipRect(area);
        canvas.Concat(Painter.ToSkia(mark.Place));
        ((IInk)mark.What!).Draw(canvas, mark.Tint, mark.Amount); // Every mark of this kind has one.
        canvas.Restore();
    }

    private void Begin(int index, in Mark shape, MemoryPage target, SKRectI area)
    {
        if (_saved.Count <= _begun.Count)
        {
            _saved.Add([]);
        }

        // Saved before the index is added, while End removes the index before it reads: both thus
        // meet the same buffer, such as _saved[1] for a shape within another.
        StencilOf(shape).Save(target.Pixels, area, _saved[_begun.Count]);
        _begun.Add(index);
    }

    private void End(ReadOnlySpan<Mark> marks, MemoryPage target, SKRectI area)
    {
        ref readonly var shape = ref marks[_begun[^1]];
        _begun.RemoveAt(_begun.Count - 1);
        StencilOf(shape).GiveBack(target.Pixels, area, _saved[_begun.Count]);
    }

    private Stencil StencilOf(in Mark mark)
    {
        if (!_stencils.TryGetValue((mark.Shape, mark.Around), out var stencil))
        {
            stencil = new Stencil(mark.Shape, mark.Around);
            _stencils[(mark.Shape, mark.Around)] = stencil;
        }

        stencil.LastUsed = _picture;
        return stencil;
    }

    private void DrawBySkia(SKCanvas canvas, SKRectI area, in Mark mark)
    {
        var (part, sampling) = (mark.Part, mark.Kind.IsExact ? SKSamplingOptions.Default : Smooth);
        // The paint is shared, so even null has to be set, or the filter of the last print would
        // stay.
        _paint.ColorFilter = mark.Kind.Filter;
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Concat(Painter.ToSkia(mark.Place));
        // White changes no colours, so the paint's alpha is enough. Any other tint has to be
        // multiplied in, which the atlas call does; the paint then goes back to opaque white so
        // that no earlier alpha weakens it.
        if (mark.Tint is { Red: 255, Green: 255, Blue: 255 })
        {
            _paint.Color = mark.Tint;
            canvas.DrawImage(mark.Kind.Sheet.Image, part, SKRect.Create(part.Width, part.Height), sampling, _paint);
        }
        else
        {
            _paint.Color = SKColors.White;
            (_part[0], _tint[0]) = (part, mark.Tint);
            canvas.DrawAtlas(mark.Kind.Sheet.Image, _part, _place, _tint, SKBlendMode.Modulate, sampling, _paint);
        }

        canvas.Restore();
    }
}
