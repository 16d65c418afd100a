namespace ContentPack.Lessons;

/// <summary>
/// Chooses wrong answers that make a child think: first of the same category, then old words that are due to come back.
/// Nothing that could be right as well.
/// </summary>
public sealed class WrongAnswers(Course course)
{
    /// <param name="game">Only words that are known there are offered.</param>
    /// <param name="right">What is asked for.</param>
    /// <param name="count">There may be fewer at the very beginning of the course.</param>
    /// <param name="heard">The child only hears the word, so nothing may sound nearly the same.</param>
    /// <param name="without">What else may not appear, such as answers that were used before.</param>
    public IReadOnlyList<Word> For(Game game, Word right, int count, bool heard = true, params IEnumerable<Word> without)
    {
        var taken = without.Append(right).ToHashSet();
        var possible = course.Recall.KnownAt(game)
            .Where(word => !taken.Contains(word) && !course.Alike.ArePictures(right, word) && !(heard && course.Alike.AreSounds(right, word)))
            .OrderBy(word => course.WorldOf(word) == game.World ? 0 : course.Recall.WaitOf(word, game))
            .ThenBy(word => Dice.Throw(game.Number, right.Id + word.Id))
            .ToArray();
        var near = possible.Where(word => word.Category == right.Category).Take((count + 1) / 2).ToArray();
        return [.. near.Concat(possible.Except(near)).Take(count)];
    }
}
