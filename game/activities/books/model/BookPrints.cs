using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>
/// Boards and shadows, which are the same in all books. They are drawn in the middle of a movement, so each is made of what is
/// quick to draw: no blur, no gradient over a whole page, and nothing where paper lies on the boards.
/// </summary>
internal sealed class BookPrints : IDisposable
{
    private const float BoardEdge = 11;

    // A shade that only changes from left to right is stretched over the height of a page.
    private const int ShadeWidth = 96;
    private const int ShadeHeight = 4;

    // So softly that nobody sees where it ends.
    private static readonly float[] Fading = [1, 0.69f, 0.44f, 0.25f, 0.11f, 0.03f, 0];

    private readonly Texture _turn = Shade(0.9f);
    private readonly Texture _fold = Shade(0.26f);
    private readonly Texture _paper = Texture.Draw(ShadeHeight, ShadeHeight, static pen => pen.Fill(Outline.Box(new(0, 0, ShadeHeight, ShadeHeight)), Palette.Cream));

    public BookPrints() =>
        (TurnShade, FoldShade, Paper) = (Sprite.Create(_turn, pivot: new(0, 0.5f)), Sprite.Create(_fold, pivot: new(0, 0.5f)), Sprite.Create(_paper, pivot: new(0, 1)));

    public static BookPrints Own => Game.Current.Single<BookPrints>();

    /// <summary>Darkest at its left edge, as the other one.</summary>
    public Sprite TurnShade { get; }

    public Sprite FoldShade { get; }

    /// <summary>The page before anything is printed on it.</summary>
    public Sprite Paper { get; }

    public Sprite LeftBoard { get; } = Boards(left: true, right: false);

    public Sprite RightBoard { get; } = Boards(left: false, right: true);

    public Sprite BothBoards { get; } = Boards(left: true, right: true);

    public void Dispose()
    {
        _turn.Dispose();
        _fold.Dispose();
        _paper.Dispose();
    }

    private static Texture Shade(float strength) => Texture.Draw(ShadeWidth, ShadeHeight, pen => pen.Fill(
        Outline.Box(new(0, 0, ShadeWidth, ShadeHeight)),
        Ink.Line(Vector2.Zero, new(ShadeWidth, 0), [.. Fading.Select(share => Palette.Ink.WithAlpha(strength * share))])));

    /// <summary>The cover below the pages, with the edges of the paper that lies on it.</summary>
    private static Sprite Boards(bool left, bool right)
    {
        var page = BookModelTemplate.PagePixels;
        var (from, to) = (left ? -page.X - BoardEdge : -BoardEdge, right ? page.X + BoardEdge : BoardEdge);
        var size = new Vector2(to - from, page.Y + (2 * BoardEdge));
        return Sprite.Draw(size.X, size.Y, pen =>
        {
            DrawShadow(pen, size);
            pen.Stroke(Outline.Box(new(6, 6, size.X - 12, size.Y - 12), 6), Ink.Down(0, size.Y, Palette.Brand, Palette.BrandLip), 12);
            for (var sheet = 3; sheet >= 1; sheet--)
            {
                var (start, width) = (BoardEdge - (left ? sheet * 2 : 0), size.X - (2 * BoardEdge) + (((left ? 2 : 0) + (right ? 2 : 0)) * sheet));
                pen.Stroke(Outline.Box(new(start + 2, BoardEdge + 2, width - 4, page.Y + sheet - 4), 2), sheet % 2 == 0 ? Palette.Paper : Palette.Line, 4);
            }
        }, new(-from / size.X, 0.5f));
    }

    /// <summary>Soft, though nothing is blurred: line beside line, each paler than the one before.</summary>
    private static void DrawShadow(IPen pen, Vector2 size)
    {
        const int Lines = 9;
        const float Width = 3.1f;
        const float Below = 9;
        const float Darkest = 0.17f;
        pen.Fill(Outline.Box(new(0, Below, size.X, size.Y), 9), Palette.Ink.WithAlpha(Darkest));
        for (var i = 0; i < Lines; i++)
        {
            var (reach, share) = ((i + 0.5f) * Width, 1 - ((i + 0.5f) / Lines));
            pen.Stroke(Outline.Box(new(-reach, Below - reach, size.X + (2 * reach), size.Y + (2 * reach)), 9 + reach), Palette.Ink.WithAlpha(Darkest * share * share), Width);
        }
    }
}
