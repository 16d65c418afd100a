using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Drawings;
using Google.Protobuf;
using SkiaSharp;

namespace ContentPack.Puzzles;

/// <summary>Makes everything that a puzzle needs in the game.</summary>
public sealed class PuzzleMaker(Sources sources, Puzzle puzzle)
{
    /// <summary>Pixels for each unit of a scene. The board fills a window of twice the usual size without getting soft.</summary>
    public const float Pixels = 1.5f;

    private const float ThumbnailWidth = 380;

    public IEnumerable<Product> Make()
    {
        var drawing = $"scenes/{puzzle.Scene}.svg";
        if (!File.Exists(sources.PathOf(drawing)))
        {
            throw Mistake($"there is no drawing content/{drawing}");
        }

        if (!HasVoice(puzzle.Finish))
        {
            throw Mistake($"nobody has recorded \"{puzzle.Finish}\"; write the line into voices/lines.json and run tools/record-voices");
        }

        var scene = new SceneDrawing(sources, drawing);
        var near = scene.Things.Find(thing => thing.Word == puzzle.Thumbnail) ??
                   throw Mistake($"the scene has nothing with the word \"{puzzle.Thumbnail}\" for its thumbnail");

        var sheet = ActivityFile.SheetOf(puzzle.Id);
        var prefix = $"puzzle_{puzzle.Id}";
        var names = scene.Things.ToDictionary(static thing => thing, NameOf);
        Func<LpPuzzle.Game> game = puzzle.Jigsaw
            ? new JigsawBoards(scene, prefix, names).AddTo(sheet)
            : new CutoutBoard(scene, prefix, names).AddTo(sheet);
        var type = puzzle.Jigsaw ? "PUZZLE_JIGSAW" : "PUZZLE";
        return
        [
            .. sheet.Products,
            Thumbnail.Of(puzzle.Id, scene, near, ThumbnailWidth, canvas => DrawThumbnail(canvas, scene, near)),
            ActivityFile.Write(puzzle.Id, type, puzzle.Title, $"{puzzle} {scene.Whole}", () => Write(game())),
        ];
    }

    private void DrawThumbnail(SKCanvas canvas, SceneDrawing scene, Thing near)
    {
        if (puzzle.Jigsaw)
        {
            using var whole = Raster.Read(scene.Whole);
            canvas.DrawPicture(whole);
            new JigsawCutter(whole, new(scene.Width, scene.Height), JigsawShapes.All[1], Pixels).DrawCuts(canvas, SKColors.White.WithAlpha(150), 4);
        }
        else
        {
            new StickerMaker(scene, Pixels).DrawAlone(canvas, near);
        }
    }

    // Both kinds are the same but for their names.
    private IMessage Write(LpPuzzle.Game game)
    {
        var content = new LpPuzzle.GetPuzzleContentResponse
        {
            ActivityScoring = ActivityFile.Scoring,
            CatalogPaths = ActivityFile.CatalogOf(puzzle.Id),
            Environment = new() { PuzzleCompletionAudioPath = puzzle.Finish, BackgroundMusicPath = "/puzzle/music.ogg" },
            Game = game,
        };
        return puzzle.Jigsaw ? LpPuzzleJigsaw.GetPuzzleJigsawContentResponse.Parser.ParseFrom(content.ToByteArray()) : content;
    }

    private string NameOf(Thing thing) =>
        new[] { $"voice_word_{thing.Word}", $"voice_name_{thing.Word}" }.FirstOrDefault(HasVoice) ??
        throw new SourceException($"content/scenes/{puzzle.Scene}.svg", $"word \"{thing.Word}\"", "nobody has recorded this word or name");

    private bool HasVoice(string voice) => File.Exists(sources.PathOf($"voices/{voice}.ogg"));

    private SourceException Mistake(string rule) => new("content/puzzles/puzzles.json", $"puzzle {puzzle.Id}", rule);
}
