using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>A scene as a jigsaw on three levels. A piece says what is on it.</summary>
/// <param name="scene">What is cut.</param>
/// <param name="prefix">Begins the addresses of the pictures.</param>
/// <param name="names">The recorded names of the things in the scene.</param>
internal sealed class JigsawBoards(SceneDrawing scene, string prefix, IReadOnlyDictionary<Thing, string> names)
{
    private const float CutWidth = 2.6f;

    private readonly Vector2 _size = new(scene.Width, scene.Height);
    private readonly Lazy<ThingCover> _cover = new(() => new(scene));

    private string BoardAddress => $"{prefix}_board";

    /// <returns>The data of the game.</returns>
    public Func<LpPuzzle.Game> AddTo(CatalogSheet sheet)
    {
        var whole = scene.Whole;
        var picture = new Lazy<SKPicture>(() => Raster.Read(whole));
        sheet.Add(BoardAddress, "board.png", whole, () => Raster.Draw(whole, scene.Width, scene.Height, PuzzleMaker.Pixels));
        foreach (var shapes in JigsawShapes.All)
        {
            sheet.Add($"{BoardAddress}_cuts_{shapes.Level}", $"{shapes.Level}/cuts.png", $"{shapes}", () => DrawCuts(CutterOf(shapes)));
            foreach (var (column, row, number) in shapes.Cells)
            {
                sheet.Add($"{prefix}_{shapes.Level}_{number}", $"{shapes.Level}/{number}.png", $"{shapes} {whole}", () => CutterOf(shapes).Cut(column, row));
            }
        }

        return () => new LpPuzzle.Game { Mode = LpPuzzle.Mode.Jigsaw, Boards = { JigsawShapes.All.Select(shapes => BoardOf(shapes, CutterOf(shapes))) } };

        JigsawCutter CutterOf(JigsawShapes shapes) => new(picture.Value, _size, shapes, PuzzleMaker.Pixels);
    }

    /// <summary>To shimmer through the picture of an empty board.</summary>
    private byte[] DrawCuts(JigsawCutter cutter) => Raster.Draw((int)(_size.X * PuzzleMaker.Pixels), (int)(_size.Y * PuzzleMaker.Pixels), canvas =>
    {
        canvas.Clear(SKColors.White);
        canvas.Scale(PuzzleMaker.Pixels);
        cutter.DrawCuts(canvas, new SKColor(0x97, 0xA5, 0xC6), CutWidth);
    });

    private LpPuzzle.Board BoardOf(JigsawShapes shapes, JigsawCutter cutter) => new()
    {
        Level = shapes.Level,
        BoardImagePath = BoardAddress,
        Pieces =
        {
            shapes.Cells.Select(cell => new LpPuzzle.Piece
            {
                Id = cell.Number,
                X = cell.Column + 1,
                Y = cell.Row + 1,
                ImagePath = $"{prefix}_{shapes.Level}_{cell.Number}",
                AudioPath = NameOn(cutter, cell.Column, cell.Row),
            }),
        },
    };

    private string NameOn(JigsawCutter cutter, int column, int row)
    {
        using var outline = cutter.OutlineOf(column, row);
        return _cover.Value.MostIn(outline) is { } thing ? names[thing] : "";
    }
}
