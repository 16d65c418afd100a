/*
 * Tests the puzzle rules below the screen: how content coordinates turn into screen places, how
 * near a drop must be, and what is kept when levels change. Model builds boards of two pieces that
 * belong at zero, so the place of a drop is also its distance. Finish lays the whole current
 * board.
 */
using System.Numerics;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using Zerin.Engine;

namespace Kivo.Tests.Puzzles;

public sealed class PuzzleModelTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Cutout counts pixels: 100 and 50 become 200 and 100 from the corner at 560, 840, and half of
    /// the doubled piece adds 100 each way, which gives 860, 640. Jigsaw counts cells from 1:
    /// column 3 and row 2 of a board of 3 by 2 lie two cells of 266.67 to the right and one of 300
    /// down.
    /// </summary>
    [Theory]
    // A board of 400 x 300 pixels, shown twice as large in the middle of the screen, begins 400 left of and 300 above it.
    [InlineData(Mode.Cutout, 0, 1, 100, 50, 860, 640)]
    [InlineData(Mode.Jigsaw, 1, 1, 1, 1, 660, 740)]
    [InlineData(Mode.Jigsaw, 1, 6, 3, 2, 560 + 533.33f + 100, 840 - 300 - 47.95f)]
    [InlineData(Mode.Jigsaw, 2, 8, 4, 2, 560 + 600 + 46.44f, 840 - 200 - 100)]
    [InlineData(Mode.Jigsaw, 3, 24, 6, 4, 560 + 666.67f + 46.58f, 840 - 450 - 100)]
    public void A_piece_belongs_where_its_content_says(Mode mode, int level, int id, int x, int y, float screenX, float screenY)
    {
        // All pieces get the same coordinates, but only the last, at index id - 1, is moved to its
        // centre and compared.
        var pieces = Enumerable.Range(1, id).Select(number => new PieceData { Id = number, Coordinates = new(x, y) }).ToArray();
        var board = new BoardData { Level = level, PieceCount = id, Pieces = pieces };
        var (picture, piece) = (Picture(400, 300), Picture(100, 100));
        if (mode == Mode.Cutout)
        {
            board.CutoutTransposePieceCoordinatesToRect(Vector2.Zero, picture, 2);
            board.CutoutSetPieceCoordinatesToCenter(Camera.Main, piece, id - 1, 2);
        }
        else
        {
            // The order matters, as both calls rewrite the same coordinates: first the corner of
            // the piece on the screen, then its middle.
            board.JigsawTransposePieceCoordinatesToRect(Vector2.Zero, picture, 2);
            board.JigsawSetPieceCoordinatesToCenter(Camera.Main, piece, id - 1, 2);
        }

        Assert.Equal(screenX, pieces[id - 1].Coordinates.X, 0.1f);
        Assert.Equal(screenY, pieces[id - 1].Coordinates.Y, 0.1f);
    }

    /// <summary>
    /// A fresh model takes drops nearer than 500, level 0 nearer than 900 and level 2 nearer than
    /// 100. The limit itself is too far: 500 is refused and 499 taken.
    /// </summary>
    [Theory]
    [InlineData(Mode.Cutout, 1, new int[0], 500)]
    [InlineData(Mode.Cutout, 1, new[] { 0 }, 900)]
    [InlineData(Mode.Jigsaw, 3, new int[0], 500)]
    [InlineData(Mode.Jigsaw, 3, new[] { 2 }, 100)]
    [InlineData(Mode.Jigsaw, 3, new[] { 2, 0 }, 900)]
    [InlineData(Mode.Jigsaw, 1, new int[0], 500)]
    public void A_piece_stays_when_it_is_dropped_nearer_than_the_level_asks(Mode mode, int boards, int[] switches, float distance)
    {
        var model = Model(mode, boards);
        foreach (var level in switches)
        {
            Finish(model);
            model.SwitchLevel(level);
        }

        // Looked up after the switches, so that it belongs to the board now in play.
        var piece = model.GetPieceById(1)!.Value; // Every board has it.
        // The refused drop comes first, because a piece that lies in its place is refused anyway.
        Assert.False(model.PlacePiece(new(distance, 0), piece));
        Assert.True(model.PlacePiece(new(distance - 1, 0), piece));
    }

    [Fact]
    public void A_piece_counts_once_and_a_board_that_was_begun_is_there_again()
    {
        var model = Model(Mode.Jigsaw, 3);
        var endings = 0;
        model.OnGameEnded += () => endings++;
        var first = model.GetPieceById(1)!.Value; // Every board has it.

        Assert.True(model.PlacePiece(default, first));
        Assert.False(model.PlacePiece(default, first));
        model.SwitchLevel(1);
        Assert.Equal(1, model.CurrentBoard.PlacedPieces);

        // A detour over other levels, after which the placed piece still counts.
        model.SwitchLevel(0);
        model.SwitchLevel(3);
        model.SwitchLevel(1);
        Assert.Equal(1, model.CurrentBoard.PlacedPieces);

        Finish(model);
        Assert.Equal(1, endings);
        // Coming back to a finished board begins it anew, unlike one that was merely begun.
        model.SwitchLevel(1);
        Assert.False(model.IsGameOver);
        Assert.Equal(0, model.CurrentBoard.PlacedPieces);
    }

    private static Sprite Picture(int width, int height) => Sprite.Draw(width, height, static _ => { });

    private static PuzzleGameDataModel Model(Mode mode, int boards)
    {
        var model = new PuzzleGameDataModel();
        model.LoadPuzzleData(new PuzzleData
        {
            GameMode = mode,
            Boards = [.. Enumerable.Range(0, boards).Select(static _ => new BoardData { PieceCount = 2, Pieces = [new() { Id = 1 }, new() { Id = 2 }] })],
        });
        return model;
    }

    private static void Finish(PuzzleGameDataModel model)
    {
        foreach (var piece in model.CurrentBoard.Pieces)
        {
            // A piece that lies there already is refused, which does no harm here.
            model.PlacePiece(default, piece);
        }

        model.CheckIfCurrentLevelComplete();
    }
}
