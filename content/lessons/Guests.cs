using ContentPack.Games.WordGames;

namespace ContentPack.Lessons;

/// <summary>What a game asks for and shows, with the old words that it brings back.</summary>
/// <param name="Questions">All words that the game asks for, its own ones first; none where it asks for sounds.</param>
/// <param name="Sounds">The sounds that it asks for, with all words that begin so.</param>
/// <param name="Beside">For each question the old words that are seen beside it.</param>
public sealed record Guests(IReadOnlyList<Word> Questions, IReadOnlyList<Beginning> Sounds, IReadOnlyList<IReadOnlyList<Word>> Beside);
