using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace App.Activities.Books.Host;

/// <summary>With a mouse, the pointer becomes a hand over the book, and takes hold of the page that it turns.</summary>
public sealed class BookHands : IDisposable
{
    private const string Open = "open_hand";
    private const string Closed = "closed_hand";
    private const int Size = 48;

    private static readonly Vector2 Palm = new(Size / 2f, Size / 2f);

    private readonly Texture _open = Texture.Draw(Size, Size, static pen => DrawHand(pen, fingerLength: 19, thumb: 9));
    private readonly Texture _closed = Texture.Draw(Size, Size, static pen => DrawHand(pen, fingerLength: 7, thumb: 4));
    private readonly ICursorService _cursors;

    public BookHands(ICursorService cursors)
    {
        _cursors = cursors;
        var pictures = cursors.CursorResolver;
        pictures.AddCursorData(Open, new CursorData(_open, Palm));
        pictures.AddCursorData(Closed, new CursorData(_closed, Palm));
        pictures.SetDefaultCursor(Open, CursorBindingType.Hover);
        pictures.SetDefaultCursor(Closed, CursorBindingType.Click);
        pictures.SetDefaultCursor(Closed, CursorBindingType.Drag);
    }

    public void Hold(Node? part)
    {
        if (part is not null)
        {
            _cursors.Bind(part);
        }
    }

    public void Dispose()
    {
        _open.Dispose();
        _closed.Dispose();
    }

    /// <summary>Everything once larger and dark, then white above it: so all parts share one line around them.</summary>
    private static void DrawHand(Pen pen, float fingerLength, float thumb)
    {
        Draw(2.5f, Palette.Ink);
        Draw(0, Colour.White);

        void Draw(float edge, Colour colour)
        {
            Part(13, 22, 23, 21, 8);
            for (var finger = 0; finger < 4; finger++)
            {
                // The two in the middle are longer.
                var length = fingerLength + (finger is 1 or 2 ? 3 : 0);
                Part(13 + (finger * 6), 26 - length, 5, length + 4, 2.5f);
            }

            Part(13 - thumb, 27, thumb + 6, 6, 3);

            void Part(float x, float y, float width, float height, float radius) =>
                pen.Fill(Outline.Box(new(x - edge, y - edge, width + (2 * edge), height + (2 * edge)), radius + edge), colour);
        }
    }
}
