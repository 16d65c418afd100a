using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using Google.Protobuf;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Makes everything that a puzzle needs in the game.</summary>
public abstract class PuzzleMaker : IGameMaker
{
    /// <summary>Pixels for each unit of a scene. The board fills a window of twice the usual size without getting soft.</summary>
    public const float Pixels = 1.5f;

    private const float ThumbnailWidth = 380;

    public abstract string Kind { get; }

    public abstract string Icon { get; }

    public IEnumerable<Product> Make(Game game, Course course)
    {
        var puzzle = game.Read<PuzzleEntry>();
        var drawing = $"scenes/{puzzle.Scene}.svg";
        if (!File.Exists(course.Sources.PathOf(drawing)))
        {
            return [];
        }

        var scene = new SceneDrawing(course.Sources, drawing);
        course.Shown.Check(scene, drawing);
        var middle = puzzle.Middle.Length > 0 ? puzzle.Middle : puzzle.Words[0].Id;
        var near = scene.Things.Find(thing => thing.Word == middle) ??
                   throw game.Mistake($"content/{drawing} has nothing with the word \"{middle}\" for the picture on the path");
        if (puzzle.Words.FirstOrDefault(word => !scene.Things.Exists(thing => thing.Word == word.Id)) is { } missing)
        {
            throw game.Mistake($"content/{drawing} has nothing with the word \"{missing.Id}\"; take another word, " +
                $"or write word=\"{missing.Id}\" behind what shows it there");
        }

        var names = scene.Things.ToDictionary(static thing => thing, thing => course.Speech.NameOf(thing.Word) ?? throw new SourceException(
            $"content/{drawing}", $"word \"{thing.Word}\"", "it is neither a word of the course nor a name in content/voices/lines.json"));
        var finish = game.Voices.AddressOf(puzzle.Finish);
        var boards = AddBoards(game, scene, $"puzzle_{game.Number}", names);
        return
        [
            .. game.Sheet.Products,
            Thumbnail.Of(game.Number, scene, near, ThumbnailWidth, canvas => DrawThumbnail(canvas, scene, near)),
            ActivityFile.Write(game.Number, Kind, game.Title, $"{finish} {scene.Whole} {string.Join(' ', names.Values)}", () => Finish(new()
            {
                ActivityScoring = ActivityFile.Scoring,
                CatalogPaths = ActivityFile.CatalogOf(game.Number),
                Environment = new() { PuzzleCompletionAudioPath = finish, BackgroundMusicPath = "/puzzle/music.ogg" },
                Game = boards(),
            })),
        ];
    }

    /// <returns>The data of the game, once its pictures are made.</returns>
    protected abstract Func<LpPuzzle.Game> AddBoards(Game game, SceneDrawing scene, string prefix, IReadOnlyDictionary<Thing, string> names);

    protected abstract void DrawThumbnail(SKCanvas canvas, SceneDrawing scene, Thing near);

    protected abstract IMessage Finish(LpPuzzle.GetPuzzleContentResponse content);
}
