/*
 * Checks how a Context binds, finds and releases objects by type, and how GlobalContext keeps
 * contexts by name. The Service at the end writes its calls into a list it shares with the test,
 * so the list shows both what happened and in which order. Those calls wait for a step of the
 * game, which is why the tests step the driver between an act and its check.
 */
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class ContextTests : IDisposable
{
    private readonly GameDriver _game = new();
    private readonly Context _context = new();
    private readonly List<string> _calls = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_object_is_found_under_the_type_it_was_bound_as_and_no_other()
    {
        _context.Bind<IDisposable>(new Service("a", _calls));

        Assert.Contains("Service bound", Assert.Throws<BindingException>(() => _context.GetBinding<Service>()).Message);
        Assert.Throws<BindingException>(() => _context.Bind<IDisposable>(new Service("b", _calls)));
        // ReleaseBinding hands back the bound object and takes the entry out, so the count falls
        // to zero.
        Assert.Same(_context.GetBinding<IDisposable>().Value, _context.ReleaseBinding<IDisposable>().Value);
        Assert.Equal(0, _context.Count);
    }

    [Fact]
    public void Services_hear_of_their_binding_one_step_later_and_in_order()
    {
        _context.Bind(new Service("a", _calls));
        _context.ReleaseBinding<Service>();
        Assert.Empty(_calls);

        _game.Step();

        Assert.Equal(["a bound", "a released"], _calls);
    }

    [Fact]
    public void Clearing_keeps_everything_for_one_more_step_and_then_drops_what_came_meanwhile_too()
    {
        var service = new Service("a", _calls);
        _context.Bind(service);
        _context.Bind<IDisposable>(service);
        _game.Step();
        _calls.Clear();

        _context.Clear();
        _context.Bind<IOnBind>(new Service("late", _calls));
        // Service is still taken, because Clear leaves the old entries until the next step: two
        // from before and the late one make 3.
        Assert.Throws<BindingException>(() => _context.Bind(service));
        Assert.Equal(3, _context.Count);
        _game.Step();

        Assert.Equal(0, _context.Count);
        // One object bound under two types is released twice. The late one hears that it was
        // bound, but nothing of its release.
        Assert.Equal(["a released", "a released", "late bound"], _calls);
    }

    [Fact]
    public void A_service_that_fails_to_tidy_up_does_not_keep_the_others()
    {
        _context.Bind<IDisposable>(new Service("broken", _calls) { Failure = new InvalidOperationException("It can't.") });
        // A cancellation thrown out of OnReleaseBind must not stop the release of the service
        // after it, just like the failure above.
        _context.Bind<IOnBind>(new Service("cancelled", _calls) { Failure = new OperationCanceledException() });
        _context.Bind(new Service("whole", _calls));
        _game.Step();
        _calls.Clear();

        _context.Clear();
        _game.Step();

        Assert.Equal(["whole released"], _calls);
        Assert.Equal(0, _context.Count);
    }

    [Fact]
    public void A_context_that_nobody_holds_any_more_releases_its_services()
    {
        // The context is made in a method of its own, so no local variable here keeps it from the
        // collector.
        BindInForgottenContext();
        _game.Step();
        _calls.Clear();

        GC.Collect();
        GC.WaitForPendingFinalizers();
        _game.Step(2);

        Assert.Equal(["forgotten released"], _calls);
    }

    [Fact]
    public void Named_contexts_are_found_whatever_the_case_of_their_name()
    {
        GlobalContext.AddContext("word_tapper", _context);

        // The message gives the name as it was asked for, not as it was stored.
        Assert.Contains("Word_Tapper", Assert.Throws<ContextKeyException>(() => GlobalContext.CreateContext("Word_Tapper")).Message);
        Assert.Same(_context, GlobalContext.GetContext("WORD_TAPPER"));
        GlobalContext.RemoveContext("WORD_TAPPER");
        Assert.Throws<ContextKeyException>(() => GlobalContext.GetContext("word_tapper"));
    }

    private void BindInForgottenContext() => new Context().Bind(new Service("forgotten", _calls));

    private sealed class Service(string name, List<string> calls) : IOnBind, IOnReleaseBind, IDisposable
    {
        public Exception? Failure { get; init; }

        public void OnBind(Context context) => calls.Add($"{name} bound");

        public void OnReleaseBind(Context context)
        {
            if (Failure is not null)
            {
                throw Failure;
            }

            calls.Add($"{name} released");
        }

        public void Dispose() { }
    }
}
