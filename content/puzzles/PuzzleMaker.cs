using System.Numerics;
using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Drawings;

namespace ContentPack.Puzzles;

/// <summary>Makes everything that a puzzle needs in the game.</summary>
public sealed class PuzzleMaker(Sources sources, Puzzle puzzle)
{
    private const string File = "content/puzzles/puzzles.json";

    // The board fills a window of twice the size without getting soft.
    private const float Pixels = 1.5f;

    private readonly SceneDrawing _scene = new(sources, $"scenes/{puzzle.Scene}.svg");
    private readonly CatalogSheet _sheet = ActivityFile.SheetOf(puzzle.Id);

    public IEnumerable<Product> Make()
    {
        var near = _scene.Things.Find(thing => thing.Word == puzzle.Thumbnail) ??
                   throw new SourceException(File, $"puzzle {puzzle.Id}", $"the scene has nothing with the word \"{puzzle.Thumbnail}\" for its thumbnail");
        var game = new LpPuzzle.Game { Mode = puzzle.Jigsaw ? LpPuzzle.Mode.Jigsaw : LpPuzzle.Mode.Cutout };
        game.Boards.Add(puzzle.Jigsaw ? MakeJigsaw() : [MakeCutout()]);
        return [.. _sheet.Products, Thumbnail.Of(puzzle.Id, _scene, near, 380), Write(game)];
    }

    private Product Write(LpPuzzle.Game game)
    {
        var (finish, music) = (VoiceOf(puzzle.Finish, "finish"), "/puzzle/music.ogg");
        return puzzle.Jigsaw
            ? ActivityFile.Write(puzzle.Id, "PUZZLE_JIGSAW", puzzle.Title, new LpPuzzleJigsaw.GetPuzzleJigsawContentResponse
            {
                ActivityScoring = ActivityFile.Scoring,
                CatalogPaths = ActivityFile.CatalogOf(puzzle.Id),
                Environment = new() { PuzzleCompletionAudioPath = finish, BackgroundMusicPath = music },
                Game = game,
            })
            : ActivityFile.Write(puzzle.Id, "PUZZLE", puzzle.Title, new LpPuzzle.GetPuzzleContentResponse
            {
                ActivityScoring = ActivityFile.Scoring,
                CatalogPaths = ActivityFile.CatalogOf(puzzle.Id),
                Environment = new() { PuzzleCompletionAudioPath = finish, BackgroundMusicPath = music },
                Game = game,
            });
    }

    private IEnumerable<LpPuzzle.Board> MakeJigsaw()
    {
        var size = new Vector2(_scene.Width, _scene.Height);
        var whole = _scene.Whole;
        var picture = new Lazy<SkiaSharp.SKPicture>(() => Raster.Read(whole));
        _sheet.Add($"puzzle_{puzzle.Id}_board", "board.png", whole, () => Raster.Draw(
            (int)(size.X * Pixels), (int)(size.Y * Pixels), canvas =>
            {
                canvas.Scale(Pixels);
                canvas.DrawPicture(picture.Value);
            }));
        foreach (var shapes in JigsawShapes.All)
        {
            var board = new LpPuzzle.Board { Level = shapes.Level, BoardImagePath = $"puzzle_{puzzle.Id}_board" };
            for (var i = 0; i < shapes.Points.Count; i++)
            {
                var (column, row) = (i % shapes.Columns, i / shapes.Columns);
                var address = $"puzzle_{puzzle.Id}_{shapes.Level}_{i + 1}";
                _sheet.Add(address, $"{shapes.Level}/{i + 1}.png", $"{whole} {shapes.Level} {i}", () =>
                    new JigsawCutter(picture.Value, size, shapes, Pixels).Cut(column, row));
                board.Pieces.Add(new LpPuzzle.Piece
                {
                    Id = i + 1,
                    X = column + 1,
                    Y = row + 1,
                    ImagePath = address,
                    AudioPath = NameOfCell(new Vector2(column, row), size / new Vector2(shapes.Columns, shapes.Rows)),
                });
            }

            yield return board;
        }
    }

    /// <summary>A piece says what is on it, when the middle of something with a name is.</summary>
    private string NameOfCell(Vector2 cell, Vector2 size)
    {
        var thing = _scene.Things.Find(thing => Vector2.Truncate(thing.Middle / size) == cell);
        return thing is null ? "" : NameOf(thing);
    }

    private LpPuzzle.Board MakeCutout()
    {
        var maker = new StickerMaker(_scene, Pixels);
        var board = new LpPuzzle.Board { BoardImagePath = $"puzzle_{puzzle.Id}_board" };
        _sheet.Add(board.BoardImagePath, "board.png", _scene.Whole, maker.DrawBoard);
        foreach (var (thing, index) in _scene.Things.Select(static (thing, index) => (thing, index)))
        {
            // The place on the board is known only when the sticker has been cut.
            var (picture, corner) = maker.Cut(thing);
            var address = $"puzzle_{puzzle.Id}_{thing.Word}";
            _sheet.Add(address, $"{thing.Word}.png", SceneDrawing.Text(thing.Drawing), () => picture);
            board.Pieces.Add(new LpPuzzle.Piece
            {
                Id = index + 1,
                X = (int)corner.X,
                Y = (int)corner.Y,
                ImagePath = address,
                AudioPath = NameOf(thing),
            });
        }

        return board;
    }

    private string NameOf(Thing thing) =>
        new[] { $"voice_word_{thing.Word}", $"voice_name_{thing.Word}" }.FirstOrDefault(HasVoice) ??
        throw new SourceException($"content/scenes/{puzzle.Scene}.svg", $"word \"{thing.Word}\"", "nobody has recorded this word or name");

    private string VoiceOf(string voice, string entry) => HasVoice(voice)
        ? voice
        : throw new SourceException(File, $"{entry} of puzzle {puzzle.Id}", $"there is no voice \"{voice}\"");

    private bool HasVoice(string voice) => System.IO.File.Exists(sources.PathOf($"voices/{voice}.ogg"));
}
