using System.Numerics;
using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>Pipes of every kind, as many as the child wants.</summary>
internal sealed class PipeShelf : Component
{
    private const int Columns = 2;
    private const float Gap = 0.18f;
    private const float Reach = 0.6f;

    private readonly List<(GridPiece Piece, Node Node)> _pipes = [];

    public required IReadOnlyList<GridPiece> Pieces { get; init; }

    /// <summary>The pipe under the finger.</summary>
    public GridPiece? PipeAt(Vector2 world) => _pipes
        .Where(pipe => Vector2.Distance(new(pipe.Node.Position.X, pipe.Node.Position.Y), world) < Reach * Node.WorldScale.X)
        .Select(static pipe => pipe.Piece).FirstOrDefault();

    public Vector2 PlaceOf(GridPiece piece) => _pipes.First(pipe => pipe.Piece == piece).Node.Position is var place ? new(place.X, place.Y) : default;

    protected override void OnCreate()
    {
        var rows = (Pieces.Count + Columns - 1) / Columns;
        var size = new Vector2((Columns * (1 + Gap)) + Gap, (rows * (1 + Gap)) + Gap) * PipePictures.Cell;
        Node.Add(new SpriteRenderer
        {
            Sprite = Sprite.Draw(size.X, size.Y, pen =>
            {
                var shelf = Outline.Box(new(0, 0, size.X, size.Y), 34);
                Shadow.Tile.Draw(pen, shelf);
                pen.Fill(shelf, Palette.Paper);
            }),
            Order = 1,
        });
        foreach (var (i, piece) in Pieces.Index())
        {
            // The last one stands in the middle of its row when it is alone.
            var isAlone = i == Pieces.Count - 1 && i % Columns == 0;
            var pipe = HamsterBoardView.MakePipe(piece, piece.Colors[0]);
            pipe.LocalPosition = new(((isAlone ? 0.5f : i % Columns) - 0.5f) * (1 + Gap), (((rows - 1) / 2f) - (i / Columns)) * (1 + Gap), 0);
            _pipes.Add((piece, pipe));
            Node.Children.Add(pipe);
        }
    }
}
