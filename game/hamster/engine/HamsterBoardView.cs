using System.Numerics;
using App.Hamster.Core;
using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>Shows the board: the ground, the pipes and the two houses, and where a pipe in the hand would lie.</summary>
internal sealed class HamsterBoardView : Component
{
    private const int BackOrder = 4;
    private const int GlassOrder = 20;
    private const float SnapSeconds = 0.18f;

    private readonly Node _pieces = new("Pieces");
    private readonly Node _highlight = new("Highlight", new SpriteRenderer { Sprite = DrawHighlight(), Order = 3 }) { Active = false };

    public required HamsterPuzzleModel Model { get; init; }

    private HamsterBoard Board => Model.HamsterBoard;

    /// <summary>A pipe as it lies, or is carried: one cell wide.</summary>
    public static Node MakePipe(GridPiece piece, string color, int orderOffset = 0) => new(piece.Name)
    {
        Children =
        {
            new Node("Back", new SpriteRenderer { Sprite = PipePictures.DrawBack(piece.Tiles[0].Connections, color), Order = BackOrder + orderOffset }),
            new Node("Glass", new SpriteRenderer { Sprite = PipePictures.DrawGlass(piece.Tiles[0].Connections), Order = GlassOrder + orderOffset }),
        },
    };

    /// <summary>The empty board, a hundred pixels a cell.</summary>
    public static Sprite DrawGround(int width, int height) => Sprite.Draw(width * PipePictures.Cell, height * PipePictures.Cell, pen =>
    {
        var tray = Outline.Box(new Rect(0, 0, width * PipePictures.Cell, height * PipePictures.Cell).Grown(14), 34);
        Shadow.Tile.Draw(pen, tray);
        pen.Fill(tray, Palette.Cream);
        for (var x = 0; x < width; x++)
        {
            for (var y = 0; y < height; y++)
            {
                var cell = new Rect((x * PipePictures.Cell) + 4, (y * PipePictures.Cell) + 4, PipePictures.Cell - 8, PipePictures.Cell - 8);
                pen.Fill(Outline.Box(cell, 18), Palette.TintPeach.WithAlpha(0.55f));
            }
        }
    });

    public Cell CellAt(Vector2 world)
    {
        var place = (world - new Vector2(Node.Position.X, Node.Position.Y)) / Node.WorldScale;
        return new((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    /// <summary>The middle of the cell, in the world.</summary>
    public Vector2 PlaceOf(Cell cell) => new Vector2(Node.Position.X, Node.Position.Y) + (cell.Centre * Node.WorldScale);

    /// <summary>Shows where the piece would lie. Houses can't be covered.</summary>
    public void HighlightTileUnderCursorIfValid(Vector2 world, int pieceId)
    {
        var cell = CellAt(world);
        _highlight.Active = Board.CanPlacePiece(pieceId, cell, overwrite: true);
        _highlight.LocalPosition = new(cell.Centre, 0);
    }

    public void RemoveHighlight() => _highlight.Active = false;

    protected override void OnCreate()
    {
        var ground = new SpriteRenderer { Sprite = DrawGround(Board.Width, Board.Height), Order = 1 };
        Node.Children.Add(new Node("Ground", ground) { LocalPosition = new(Board.Width / 2f, Board.Height / 2f, 0) });
        Node.Children.Add(_highlight);
        Node.Children.Add(_pieces);
        Board.BoardUpdated += Show;
        Show();
    }

    protected override void OnDestroy() => Board.BoardUpdated -= Show;

    private static Node MakeHouse(PlayedPieceData house) => new(house.Piece.Name, new SpriteRenderer
    {
        Sprite = HousePictures.Draw(house.Piece),
        Order = BackOrder + 1,
    })
    { LocalPosition = new(house.X + 1, house.Y + 1, 0) };

    private static Sprite DrawHighlight() => Sprite.Draw(PipePictures.Cell, PipePictures.Cell, static pen =>
    {
        var cell = Outline.Box(new(5, 5, 90, 90), 18);
        pen.Fill(cell, Palette.Go.WithAlpha(0.35f));
        pen.Stroke(cell, Palette.Go, 6);
    });

    private void Show()
    {
        var shown = _pieces.Children.ToDictionary(static node => node.Need<PieceMark>().Piece);
        foreach (var (piece, node) in shown.Where(old => !Board.PlayedPieces.Contains(old.Key)))
        {
            node.Destroy();
        }

        foreach (var piece in Board.PlayedPieces.Where(piece => !shown.ContainsKey(piece)))
        {
            var node = piece.Piece.IsCage ? MakeHouse(piece) : MakePipe(piece.Piece, piece.Color);
            if (!piece.Piece.IsCage)
            {
                node.LocalPosition = new(new Cell(piece.X, piece.Y).Centre, 0);
                node.Scale = new(1.15f);
                node.ScaleTo(1, SnapSeconds).Eased(Ease.BackOut);
            }

            node.Add(new PieceMark { Piece = piece });
            _pieces.Children.Add(node);
        }
    }

    private sealed class PieceMark : Component
    {
        public required PlayedPieceData Piece { get; init; }
    }
}
