using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Paper that bends around an upright line: a page that is turned. It is laid down in strips, the first one lowest, which needs
/// no graphics device to be quick. The sprites on its two sides stand somewhere else in the scene, flat, and are shown here as
/// they are at the moment.
/// </summary>
/// <param name="size">Of the paper in pixels.</param>
public sealed class BentPicture(Vector2 size, int stripCount) : Renderer
{
    private readonly BentStrip[] _strips = new BentStrip[stripCount];
    private readonly Side _front = new(size);
    private readonly Side _back = new(size);
    private Rect _extent;

    internal override Rect Extent => _extent;

    /// <summary>
    /// Each side is a node whose origin is the upper left corner of the paper. Whatever is in its <see cref="SortingGroup"/>
    /// stands on that side.
    /// </summary>
    /// <param name="strips">One for each part of the paper.</param>
    public void Show(Node? front, Node? back, ReadOnlySpan<BentStrip> strips)
    {
        (_front.Node, _back.Node) = (front, back);
        strips.CopyTo(_strips);
        _extent = strips[0].Place;
        foreach (var strip in strips)
        {
            _extent = _extent.Joined(strip.Place);
        }

        Game.Current.Pictures.Hurry();
        Picture.Changed();
    }

    internal override void Paint(Painter painter)
    {
        _front.FindSprites();
        _back.FindSprites();
        if (painter.IsRehearsal)
        {
            // The back too, or it would have to be made ready in the middle of the turn.
            _front.Paint(painter, new(0, -size.Y, size.X, size.Y), 0, size.X, light: 1);
            _back.Paint(painter, new(0, -size.Y, size.X, size.Y), 0, size.X, light: 1);
            return;
        }

        var width = size.X / _strips.Length;
        foreach (var (isBack, index, place, light) in _strips)
        {
            if (place.Width > 0)
            {
                (isBack ? _back : _front).Paint(painter, place, index * width, (index + 1) * width, light);
            }
        }
    }

    private sealed class Side(Vector2 size)
    {
        private readonly List<(SpriteRenderer Picture, Matrix3x2 ToPaper)> _sprites = [];

        public Node? Node { get; set; }

        /// <summary>From back to front, without those that others hide.</summary>
        public void FindSprites()
        {
            _sprites.Clear();
            if (Node?.GetAbove<SortingGroup>() is not { } group || !Matrix3x2.Invert(Node.ToWorld, out var toCorner))
            {
                return;
            }

            group.Pictures.Sort();
            for (var i = 0; i < group.Pictures.Count; i++)
            {
                if (group.Pictures[i] is SpriteRenderer { Sprite: not null } picture)
                {
                    var toPaper = Matrix3x2.CreateScale(1 / Screen.PixelsPerUnit) * picture.Node.ToWorld * toCorner * Matrix3x2.CreateScale(Screen.PixelsPerUnit);
                    if (IsWholePaper(picture, toPaper))
                    {
                        _sprites.Clear();
                    }

                    _sprites.Add((picture, toPaper));
                }
            }
        }

        /// <param name="place">Where what lies between the two columns of the paper is to be seen.</param>
        public void Paint(Painter painter, Rect place, float from, float to, float light)
        {
            var scale = new Vector2(place.Width / (to - from), place.Height / size.Y);
            var toPlace = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(place.Left - (from * scale.X), place.Top);
            foreach (var (picture, toPaper) in _sprites)
            {
                painter.DrawStrip(picture, toPaper, from, to, toPlace, light);
            }
        }

        private bool IsWholePaper(SpriteRenderer picture, in Matrix3x2 toPaper)
        {
            var area = picture.Extent.Through(toPaper);
            return picture.IsSolid && area is { Left: < 1, Top: > -1 } && area.Right > size.X - 1 && area.Bottom < 1 - size.Y;
        }
    }
}
