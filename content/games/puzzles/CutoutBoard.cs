using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;

namespace ContentPack.Games.Puzzles;

/// <summary>A scene whose named things are the pieces.</summary>
/// <param name="scene">Where the pieces belong.</param>
/// <param name="prefix">Begins the addresses of the pictures.</param>
/// <param name="names">The recorded names of the pieces.</param>
internal sealed class CutoutBoard(SceneDrawing scene, string prefix, IReadOnlyDictionary<Thing, string> names)
{
    /// <returns>The data of the game. The pieces' places are known only when they have been cut.</returns>
    public Func<LpPuzzle.Game> AddTo(CatalogSheet sheet)
    {
        var maker = new StickerMaker(scene, PuzzleMaker.Pixels);
        var board = $"{prefix}_board";
        sheet.Add(board, "board.png", scene.Whole, maker.DrawBoard);
        var stickers = scene.Things.Select(thing => (Thing: thing, Cut: new Lazy<(byte[] Picture, Vector2 Corner)>(() => maker.Cut(thing)))).ToArray();
        foreach (var (thing, cut) in stickers)
        {
            sheet.Add($"{prefix}_{thing.Word}", $"{thing.Word}.png", SceneDrawing.Text(thing.Drawing), () => cut.Value.Picture);
        }

        return () => new LpPuzzle.Game
        {
            Mode = LpPuzzle.Mode.Cutout,
            Boards =
            {
                new LpPuzzle.Board
                {
                    BoardImagePath = board,
                    Pieces =
                    {
                        stickers.Select((sticker, index) => new LpPuzzle.Piece
                        {
                            Id = index + 1,
                            X = (int)sticker.Cut.Value.Corner.X,
                            Y = (int)sticker.Cut.Value.Corner.Y,
                            ImagePath = $"{prefix}_{sticker.Thing.Word}",
                            AudioPath = names[sticker.Thing],
                        }),
                    },
                },
            },
        };
    }
}
