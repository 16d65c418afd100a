using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>
/// Boards, paper and shadows, which are the same in all books. They become pixels before the book is seen: to draw them in the
/// middle of a movement would take too long.
/// </summary>
internal sealed class BookPrints : Component
{
    private const float BoardEdge = 11;

    // Room for the shadow, and pixels for each of a page.
    private const float Around = 38;
    private const float Sharpness = 1.5f;

    // A shade that only changes from left to right is stretched over the height of a page.
    private const int ShadeWidth = 96;
    private const int ShadeHeight = 4;

    // So softly that nobody sees where it ends.
    private static readonly float[] Fading = [1, 0.69f, 0.44f, 0.25f, 0.11f, 0.03f, 0];

    private readonly Texture _turn = Shade(0.9f);
    private readonly Texture _fold = Shade(0.26f);
    private readonly Texture _paper = Texture.Draw(ShadeHeight, ShadeHeight, static pen => pen.Fill(Outline.Box(new(0, 0, ShadeHeight, ShadeHeight)), Palette.Cream));

    private readonly Texture _board = Boards(isOpen: false);
    private readonly Texture _boards = Boards(isOpen: true);

    public BookPrints()
    {
        (TurnShade, FoldShade, Paper) = (Sprite.Create(_turn, pivot: new(0, 0.5f)), Sprite.Create(_fold, pivot: new(0, 0.5f)), Sprite.Create(_paper, pivot: new(0, 1)));
        (Board, BothBoards) = (Sprite.Create(_board, pivot: new((Around + BoardEdge) * Sharpness / _board.Width, 0.5f)), Sprite.Create(_boards));
    }

    /// <summary>Darkest at its left edge, as the other one.</summary>
    public Sprite TurnShade { get; }

    public Sprite FoldShade { get; }

    /// <summary>The page before anything is printed on it.</summary>
    public Sprite Paper { get; }

    /// <summary>The right one. The left one is the same in a mirror.</summary>
    public Sprite Board { get; }

    public Sprite BothBoards { get; }

    /// <summary>In units, as it lies below a page.</summary>
    public static Vector2 SizeOf(Sprite board) => board.Size / Sharpness / Screen.PixelsPerUnit;

    protected override void OnDestroy()
    {
        foreach (var texture in (Texture[])[_turn, _fold, _paper, _board, _boards])
        {
            texture.Dispose();
        }
    }

    private static Texture Shade(float strength) => Texture.Draw(ShadeWidth, ShadeHeight, pen => pen.Fill(
        Outline.Box(new(0, 0, ShadeWidth, ShadeHeight)),
        Ink.Line(Vector2.Zero, new(ShadeWidth, 0), [.. Fading.Select(share => Palette.Ink.WithAlpha(strength * share))])));

    /// <summary>The cover below the pages, with the edges of the paper that lies on it.</summary>
    private static Texture Boards(bool isOpen)
    {
        var page = BookModelTemplate.PagePixels;
        var size = new Vector2((isOpen ? 2 : 1) * page.X, page.Y) + new Vector2(2 * BoardEdge);
        var whole = (size + new Vector2(2 * Around)) * Sharpness;
        return Texture.Draw((int)whole.X, (int)whole.Y, pen =>
        {
            DrawShadow(pen, size);
            Draw(pen, new(0, 0, size.X, size.Y), 9, Ink.Down(Place(0), Place(size.Y), Palette.Brand, Palette.BrandLip));
            for (var sheet = 3; sheet >= 1; sheet--)
            {
                var left = isOpen ? sheet * 2 : 0;
                Draw(pen, new(BoardEdge - left, BoardEdge, size.X - (2 * BoardEdge) + left + (sheet * 2), page.Y + sheet), 2, sheet % 2 == 0 ? Palette.Paper : Palette.Line);
            }
        });
    }

    private static float Place(float pixels) => (pixels + Around) * Sharpness;

    private static void Draw(Pen pen, Rect box, float radius, Ink ink) =>
        pen.Fill(Outline.Box(new(Place(box.X), Place(box.Y), box.Width * Sharpness, box.Height * Sharpness), radius * Sharpness), ink);

    /// <summary>
    /// Soft, though nothing is blurred: ring within ring, each as dark as all shadows that would lie there. What the board
    /// covers stays empty.
    /// </summary>
    private static void DrawShadow(Pen pen, Vector2 size)
    {
        const int Rings = 14;
        const float Below = 9;
        const float Reach = 28;
        const float Width = Reach / Rings;
        var light = 1f;
        for (var i = 0; i < Rings; i++)
        {
            light *= 1 - (0.002f * (i + 1));
            var (outside, inside) = (Reach - (i * Width), i < Rings - 1 ? Reach - ((i + 1) * Width) : -Below - 1);
            var middle = (outside + inside) / 2;
            var box = new Rect(Place(-middle), Place(Below - middle), (size.X + (2 * middle)) * Sharpness, (size.Y + (2 * middle)) * Sharpness);
            pen.Stroke(Outline.Box(box, (9 + middle) * Sharpness), Palette.Ink.WithAlpha(1 - light), (outside - inside) * Sharpness);
        }
    }
}
