using ContentPack.Puzzles;
using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>
/// The game shows three levels, takes the first board's picture as the finished one, and finds pieces by their place in
/// the list.
/// </summary>
public sealed class JigsawsHaveThreeBoards : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack)
    {
        foreach (var (id, activity) in pack.Activities)
        {
            var game = activity.SelectToken("content.game");
            var boards = game?["boards"]?.ToArray() ?? [];
            var faults = (string?)game?["mode"] switch
            {
                "JIGSAW" => CheckJigsaw(boards),
                "CUTOUT" => boards.Length == 1 ? CheckIds(boards[0]) : ["a cut-out has one board"],
                _ => [],
            };
            foreach (var fault in faults)
            {
                yield return new($"activities/{id}.json", "boards", fault);
            }
        }
    }

    private static IEnumerable<string> CheckJigsaw(JToken[] boards)
    {
        if (boards.Length != JigsawShapes.All.Count)
        {
            return [$"a jigsaw has three boards, not {boards.Length}"];
        }

        return boards.SelectMany((board, index) => CheckBoard(board, index + 1))
            .Concat(boards.Any(board => !JToken.DeepEquals(board["board_image_path"], boards[0]["board_image_path"])) ? ["all boards show the same picture"] : []);
    }

    private static IEnumerable<string> CheckBoard(JToken board, int level)
    {
        var shapes = JigsawShapes.All[level - 1];
        var cells = board["pieces"]!.Select(static piece => ((int?)piece["x"], (int?)piece["y"]));
        if ((int?)board["level"] != level)
        {
            yield return $"board {level} has level {board["level"]}";
        }

        if (!cells.SequenceEqual(shapes.Cells.Select(static cell => ((int?)(cell.Column + 1), (int?)(cell.Row + 1)))))
        {
            yield return $"board {level} has {shapes.Columns} x {shapes.Rows} pieces, row by row";
        }

        foreach (var fault in CheckIds(board))
        {
            yield return fault;
        }
    }

    private static IEnumerable<string> CheckIds(JToken board) =>
        board["pieces"]!.Select(static piece => (int?)piece["id"]).SequenceEqual(Enumerable.Range(1, board["pieces"]!.Count()).Select(static id => (int?)id))
            ? []
            : ["the pieces of a board are numbered from 1 in their order"];
}
