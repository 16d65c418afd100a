/*
 * Fixes the contract of the promises that the books rely on: the order of handlers, where an
 * unhandled error ends up, and how steps run one after the other, are cancelled or fail. The
 * handlers write into _calls, whose order is what most of the tests compare. A GameDriver lives as
 * long as the test does.
 */
using App.Activities.Books.Stack.Promises;
using Zerin.Engine;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Core.Exceptions;
using Zerin.Promises.V1.Interfaces;

namespace Kivo.Tests.Books;

public sealed class PromiseTests : IDisposable
{
    private readonly GameDriver _driver = new();
    private readonly List<string> _calls = [];

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Those_who_want_the_value_come_first_and_the_end_last()
    {
        var promise = new Promise<int>();
        promise.Finally(() => _calls.Add("end"));
        promise.Then(() => _calls.Add("plain"));
        promise.Then((value, more) => _calls.Add($"{value + more}"), 2);
        promise.Catch(_ => _calls.Add("error"));
        // The handlers run by kind and not in the order in which they were added: 5 + 2 first,
        // then the one without a value, then Finally, though it was added first. Catch stays
        // silent.
        promise.Resolve(5);
        Assert.Equal(["7", "plain", "end"], _calls);
        Assert.Equal(
            "Can't resolve a promise; promise has already resolved with value 5",
            Assert.Throws<InvalidOperationException>(() => promise.Resolve(7)).Message);
    }

    [Fact]
    public void An_error_that_nobody_takes_comes_back_to_where_it_happened()
    {
        var (taken, left) = (new Promise(), new Promise());
        taken.Catch<IOException>(e => _calls.Add(e.Message));
        taken.Done();
        left.Catch<IOException>(e => _calls.Add(e.Message));
        left.Done();
        // FileNotFoundException is an IOException, so the handler takes it. FormatException is
        // not, and after Done it is thrown out of Fail itself.
        taken.Fail(new FileNotFoundException("no page"));
        Assert.Throws<FormatException>(() => left.Fail(new FormatException()));
        Assert.Equal(["no page"], _calls);
    }

    [Fact]
    public void Steps_follow_each_other_and_whoever_works_now_is_asked_to_stop()
    {
        var (first, second) = (new Promise(), new Promise());
        // A step has to answer the request itself; here it does so by failing.
        second.CancelRequested += (_, _) => second.Fail(new PromiseCanceledException());
        IPromise<IReadOnlyList<IPromise>> all = new Promise<IReadOnlyList<IPromise>>();
        all.Sequence([Begin("first", first), Begin("second", second), Begin("third", new Promise())]);
        // Reaches the first step, which does not listen and may still resolve, so the second
        // begins.
        all.RequestCancel();
        first.Resolve();
        Assert.Equal(["first", "second"], _calls);
        // Now the second is at work. It fails, its error becomes that of the whole, and the third
        // is not begun.
        all.RequestCancel();
        Assert.IsType<PromiseCanceledException>(all.Error);
        Assert.Equal(2, _calls.Count);
    }

    [Fact]
    public void A_step_that_throws_ends_the_whole()
    {
        var first = new Promise<int>();
        // Three ways to fail: a step that wants the value, one that does not, where the cast picks
        // the overload, and a step in a sequence, which does not wait for the first promise.
        IPromise[] all =
        [
            first.Chain<string>(static _ => throw new IOException()),
            first.Chain((Func<IPromise>)(static () => throw new IOException())),
            new Promise().Sequence([static () => throw new IOException()]),
        ];
        first.Resolve(1);
        Assert.All(all, static promise => Assert.IsType<IOException>(promise.Error));
    }

    /// <summary>
    /// Notes the name when the step is begun, not when it is done, so _calls shows how far a
    /// sequence came.
    /// </summary>
    private Func<IPromise> Begin(string name, Promise step) => () =>
    {
        _calls.Add(name);
        return step;
    };
}
