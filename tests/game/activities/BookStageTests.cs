using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace Kivo.Tests.Books;

/// <summary>What the parts of a book player see, hear and touch by.</summary>
public sealed class BookStageTests : IDisposable
{
    private readonly GameDriver _driver = new();

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void Who_follows_a_thing_hears_when_it_is_hidden_and_when_it_is_gone()
    {
        var (active, end, cursors) = (new ActiveDispatcher(), new DestructableDispatcher(), new CursorService(new CursorResolver()));
        var heard = new List<string>();
        active.ActiveChanged += sender => heard.Add(sender.IsActive ? "shown" : "hidden");
        end.Destroyed += (_, _) => heard.Add(end.IsDestroyed ? "gone" : "going");
        var book = new Node("Book", active, end);
        var shelf = new Node("Shelf") { Children = { book } };
        shelf.SetParent(null);
        cursors.Bind(book);
        shelf.Active = false;
        shelf.Active = true;
        shelf.DestroyNow();
        Assert.Equal(["shown", "hidden", "shown", "hidden", "gone"], heard);
        Assert.False(cursors.HasBinding(book));
    }

    [Theory]
    [InlineData(false, "front")]
    [InlineData(true, "back")]
    public void The_pointer_shows_what_lies_in_front_unless_a_strategy_knows_better(bool hasStrategy, string shown)
    {
        using var container = new Container();
        container.Injector = new EngineInjector(container);
        Binding.AddBindingMiddleware(new EngineBindingMiddleware());
        var cursors = new CursorService(new CursorResolver());
        container.Bind<ICursorService>(cursors).AsSingleton();
        container.Bind<ICursorInputService>().To<CursorInputService>().AsSingleton();
        if (hasStrategy)
        {
            container.Bind<ICursorSortingStrategy>(new FromBehind()).AsSingleton();
        }

        using var picture = Texture.Draw(1, 1, static _ => { });
        var screen = new UiNode("Screen", new Canvas());
        foreach (var name in new[] { "back", "front" })
        {
            var thing = new UiNode(name, new Image()) { Anchors = Anchors.Fill };
            screen.Children.Add(thing);
            cursors.CursorResolver.AddCursorData(name, new CursorData(picture, default));
            cursors.BindCustomCursor(thing, new(name, CursorBindingType.Hover));
        }

        screen.SetParent(null);
        container.Resolve<ICursorInputService>();
        _driver.Step(2);
        Assert.Equal(shown, cursors.ActiveCursorName);
    }

    private sealed class FromBehind : ICursorSortingStrategy
    {
        public IEnumerable<PointerHit> Sort(IEnumerable<PointerHit> hits) => new CursorSortingStrategy().Sort(hits).Reverse();
    }
}
