/*
 * Pins down when an Observable calls its listeners: on a changed value, on a query that holds, and
 * when two of them mirror each other.
 */
using Zerin.Pellum.V1.Core;

namespace Kivo.Tests.Books;

public sealed class ObservableTests
{
    [Fact]
    public void It_tells_only_of_real_changes()
    {
        var changes = new List<(int, int)>();
        var pages = new Observable<int>(1);
        pages.ValueChanged += (_, e) => changes.Add((e.PreviousValue, e.CurrentValue));
        pages.Value = 1;
        pages.Value = 2;
        pages.Value = 1;
        Assert.Equal([(1, 2), (2, 1)], changes);
    }

    [Fact]
    public void A_query_is_answered_at_once_and_after_each_change_after_which_it_holds()
    {
        var calls = 0;
        var pages = new Observable<int>(3);
        // 3 is over 2, so the first call comes at once. 1 does not hold and stays silent, 5 brings
        // the second.
        pages.When(static page => page > 2, (_, _) => calls++);
        Assert.Equal(1, calls);
        pages.Value = 1;
        pages.Value = 5;
        Assert.Equal(2, calls);
    }

    [Fact]
    public void A_query_can_not_take_itself_away_while_it_is_answered()
    {
        var pages = new Observable<int>(1);
        pages.When(IsLast, (sender, _) => sender.RemoveQuery(IsLast));
        // The error comes out of the setter, yet the new value is already in place.
        Assert.Throws<InvalidOperationException>(() => pages.Value = 9);
        Assert.Equal(9, pages.Value);

        static bool IsLast(int page) => page == 9;
    }

    [Fact]
    public void Two_that_follow_each_other_come_to_rest()
    {
        var (left, right) = (new Observable<int>(1), new Observable<int>(2));
        left.Mirror(right);
        right.Mirror(left);
        // Right takes over the 7 and hands it back to left, where it is no change, so the circle
        // ends.
        left.Value = 7;
        Assert.Equal(7, right.Value);
        left.UnMirror(right);
        right.Value = 9;
        Assert.Equal(7, left.Value);
    }
}
