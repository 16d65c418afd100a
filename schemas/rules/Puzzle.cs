using Kivo.Rules;

[assembly: ActivityKind<LpPuzzle.GetPuzzleContentResponse>("PUZZLE")]

namespace LearningPathServiceProtoLayer.Puzzle.V2;

public sealed partial class GetPuzzleContentResponse : ICheckedContent
{
    public IEnumerable<NamedAsset> FindOwnAssets() => PuzzleBoards.FindAssets(Game);

    public IEnumerable<string> FindOwnFaults() => PuzzleBoards.FindFaults(Game);
}
