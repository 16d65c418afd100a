using ContentPack.Drawings;
using ContentPack.Lessons;
using Google.Protobuf;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Puzzles whose pieces are the named things of a scene.</summary>
public sealed class CutoutMaker : PuzzleMaker
{
    public override string Kind => "PUZZLE";

    public override string Icon => "puzzle-piece";

    protected override Func<LpPuzzle.Game> AddBoards(Game game, SceneDrawing scene, string prefix, IReadOnlyDictionary<Thing, string> names) =>
        new CutoutBoard(scene, prefix, names).AddTo(game.Sheet);

    protected override void DrawThumbnail(SKCanvas canvas, SceneDrawing scene, Thing near) => new StickerMaker(scene, Pixels).DrawAlone(canvas, near);

    protected override IMessage Finish(LpPuzzle.GetPuzzleContentResponse content) => content;
}
