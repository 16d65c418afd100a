using Kivo.Rules;

[assembly: ActivityKind<LpPuzzleJigsaw.GetPuzzleJigsawContentResponse>("PUZZLE_JIGSAW")]

namespace LearningPathServiceProtoLayer.PuzzleJigsaw.V2;

public sealed partial class GetPuzzleJigsawContentResponse : ICheckedContent
{
    public IEnumerable<NamedAsset> FindOwnAssets() => PuzzleBoards.FindAssets(Game);

    public IEnumerable<string> FindOwnFaults() => PuzzleBoards.FindFaults(Game);
}
