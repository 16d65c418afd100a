using ContentPack.Drawings;
using ContentPack.Lessons;
using Google.Protobuf;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Puzzles for which a whole scene is cut into tabbed pieces, on three levels.</summary>
public sealed class JigsawMaker : PuzzleMaker
{
    public override string Kind => "PUZZLE_JIGSAW";

    public override string Icon => "puzzle-piece";

    protected override Func<LpPuzzle.Game> AddBoards(Game game, SceneDrawing scene, string prefix, IReadOnlyDictionary<Thing, string> names) =>
        new JigsawBoards(scene, prefix, names).AddTo(game.Sheet);

    protected override void DrawThumbnail(SKCanvas canvas, SceneDrawing scene, Thing near)
    {
        using var whole = Raster.Read(scene.Whole);
        canvas.DrawPicture(whole);
        new JigsawCutter(whole, new(scene.Width, scene.Height), JigsawShapes.All[1], Pixels).DrawCuts(canvas, SKColors.White.WithAlpha(150), 4);
    }

    // Both kinds are the same but for their names.
    protected override IMessage Finish(LpPuzzle.GetPuzzleContentResponse content) =>
        LpPuzzleJigsaw.GetPuzzleJigsawContentResponse.Parser.ParseFrom(content.ToByteArray());
}
