namespace ContentPack.Games.Puzzles;

/// <summary>What a world's file says about a puzzle.</summary>
/// <param name="Scene">The drawing in scenes/ that is cut into pieces. The puzzle is left out until there is one.</param>
/// <param name="Words">What stands in the scene.</param>
/// <param name="Finish">Is said when all pieces are in their places.</param>
/// <param name="Ground">For whoever draws the scene: where the things stand.</param>
/// <param name="Middle">The thing in the middle of the small picture on the path. Left out: the first word.</param>
public sealed record PuzzleEntry(string Scene, IReadOnlyList<Word> Words, string Finish, string Ground = "", string Middle = "");
