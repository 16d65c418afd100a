using Zerin.BookPlayer.V3;
using Zerin.Engine;

namespace App.Activities.Books.Turns;

/// <summary>
/// All that the parts of a book do, from its first page to its last. All turns share one sheet of paper: a part shows the
/// movement of the moment, and is hidden when there is none.
/// </summary>
internal sealed class BookMovements(IEnumerable<BookAnimation> animations)
{
    private readonly (Node Model, BookAnimation[] Movements)[] _parts =
        [.. animations.GroupBy(static animation => animation.Model).Select(static part => (part.Key, part.ToArray()))];

    /// <param name="rests">Each movement stands at its end, as while the book is wound.</param>
    public void Show(double time, bool rests = false)
    {
        foreach (var (model, movements) in _parts)
        {
            var now = Find(movements, time);
            now?.Pose(rests ? 1 : now.Time.ShareAt(time));
            model.Active = now is not null;
        }
    }

    public void Hide()
    {
        foreach (var (model, movements) in _parts)
        {
            model.Active = false;
            movements[0].Pose(0);
        }
    }

    private static BookAnimation? Find(BookAnimation[] movements, double time)
    {
        BookAnimation? found = null;
        foreach (var movement in movements)
        {
            found = movement.Time.Holds(time) ? movement : found;
        }

        return found;
    }
}
