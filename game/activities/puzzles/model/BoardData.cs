using System.Numerics;
using App.Puzzles.Scripts.Data;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Gameplay;

/// <summary>One level. A value too: who holds a copy still shares the pieces, but not the count of placed ones.</summary>
public record struct BoardData
{
    public int PieceCount { get; set; }

    public int PlacedPieces { get; set; }

    public PieceData[] Pieces { get; set; }

    public string BoardImagePath { get; set; }

    /// <summary>1, 2 or 3 in a jigsaw: chooses the grid and the shapes of its pieces.</summary>
    public int Level { get; set; }

    /// <summary>The coordinates of its pieces are places in the world by now, or even on the screen.</summary>
    public bool IsPieceTransposed { get; set; }

    /// <summary>The coordinates of its pieces are places on the screen by now.</summary>
    public bool IsPieceRelocated { get; set; }

    public readonly void LockPiece(int id)
    {
        for (var i = 0; i < Pieces.Length; i++)
        {
            Pieces[i].Locked |= Pieces[i].Id == id;
        }
    }

    /// <summary>Turns pixels of the board's picture into places in the world.</summary>
    public readonly void CutoutTransposePieceCoordinatesToRect(Vector2 boardCenter, Sprite boardSprite, float boardScaler) =>
        Transpose(boardCenter, boardSprite, boardScaler, static pixels => pixels, Vector2.One / boardSprite.PixelsPerUnit);

    /// <summary>Turns columns and rows into places in the world.</summary>
    public readonly void JigsawTransposePieceCoordinatesToRect(Vector2 boardCenter, Sprite boardSprite, float boardScaler)
    {
        var grid = PuzzlePivotData.GridOf(Level);
        Transpose(boardCenter, boardSprite, boardScaler, static cell => cell - Vector2.One, boardSprite.Size / boardSprite.PixelsPerUnit / grid);
    }

    /// <summary>From the corner of the piece's picture to the point of the screen where its middle belongs.</summary>
    public readonly void CutoutSetPieceCoordinatesToCenter(Camera camera, Sprite pieceSprite, int pieceNumber, float boardScaler) =>
        Relocate(camera, pieceSprite, pieceNumber, boardScaler, new(0.5f, 0.5f));

    /// <summary>From the corner of the piece's cell to the point of the screen where the middle of its picture belongs.</summary>
    public readonly void JigsawSetPieceCoordinatesToCenter(Camera camera, Sprite pieceSprite, int pieceNumber, float boardScaler) =>
        Relocate(camera, pieceSprite, pieceNumber, boardScaler, PuzzlePivotData.LevelPuzzlePivot[Level - 1][pieceNumber]);

    private readonly void Transpose(Vector2 boardCenter, Sprite boardSprite, float boardScaler, Func<Vector2, Vector2> count, Vector2 unit)
    {
        var half = boardSprite.Size / boardSprite.PixelsPerUnit / 2 * boardScaler;
        var corner = boardCenter + new Vector2(-half.X, half.Y);
        for (var i = 0; i < Pieces.Length; i++)
        {
            var way = count(Pieces[i].Coordinates) * unit * boardScaler;
            Pieces[i].Coordinates = corner + new Vector2(way.X, -way.Y);
        }
    }

    private readonly void Relocate(Camera camera, Sprite pieceSprite, int pieceNumber, float boardScaler, Vector2 pivot)
    {
        ref var piece = ref Pieces[pieceNumber];
        var way = pieceSprite.Size / pieceSprite.PixelsPerUnit * boardScaler * pivot;
        piece.Coordinates = camera.WorldToScreen(new(piece.Coordinates + new Vector2(way.X, -way.Y), 0));
    }
}
