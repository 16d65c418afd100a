/*
 * Drives the app's Navigator over registered, empty scenes and checks the stack, the scene that
 * opens and the page changes it reports. The constructor registers the scenes before it bootstraps
 * the navigator, binds it in the global context and then collects the page changes as "from > to"
 * in _pages. A route name and the id of its page can differ: Login leads to LoginScene and TRACING
 * to MRT.
 */
using App.Activities.Frame;
using App.AdventureBook.Scripts.Core;
using App.Bootloader;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class NavigatorTests : IDisposable
{
    private readonly GameDriver _game = new();
    private readonly Navigator _navigator;
    private readonly List<string> _pages = [];

    public NavigatorTests()
    {
        SampleActivity.RegisterPage("BookActivity", static () => [], "BOOK");
        foreach (var scene in new[] { "LoginScene", "AdventureBook", "MRT" })
        {
            Scene.Register(scene, static () => []);
        }

        _navigator = new BootstrapNavigation().Bootstrap();
        GlobalContext.Context.Bind(_navigator);

        // The subscription comes before the first push, so _pages also holds the change that
        // starts from "empty Id".
        _navigator.OnPageLoad += page => _pages.Add($"{page.FromId} > {page.ToId}");
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Each word pushes a route, "-" goes back, "=" before a route replaces the top one.</summary>
    [Theory]
    [InlineData("Login", "LoginScene", "empty Id > LoginScene")]
    [InlineData("Login -", "LoginScene", "empty Id > LoginScene, LoginScene > empty Id")]
    [InlineData("Login BOOK -", "LoginScene", "empty Id > LoginScene, LoginScene > BOOK, BOOK > LoginScene")]
    [InlineData("Login BOOK =TRACING", "MRT", "empty Id > LoginScene, LoginScene > BOOK, BOOK > LoginScene, LoginScene > MRT")]
    public void Pages_open_their_scenes_and_are_reported(string script, string scene, string pages)
    {
        // In the last case =TRACING takes BOOK off first, and so reports BOOK > LoginScene before
        // LoginScene > MRT. In the second, going back empties the stack, but LoginScene stays the
        // active scene.
        foreach (var word in script.Split(' '))
        {
            Follow(word);
        }

        _game.Step();

        Assert.Equal(scene, Scene.Active.Name);
        Assert.Equal(pages, string.Join(", ", _pages));
    }

    [Fact]
    public void Going_back_finds_what_each_visit_was_opened_with()
    {
        _navigator.PushNamed("BOOK", "the cow");
        _navigator.PushNamed("BOOK", "the horse");
        Assert.Equal("the horse", _navigator.TopItem.Args);

        _navigator.Pop();

        Assert.Equal("the cow", _navigator.TopItem.Args);
    }

    [Fact]
    public void Arguments_of_a_route_win_over_those_of_the_caller()
    {
        // The route brings an AdventureBookNavigationObject of its own, and the caller's text is
        // dropped.
        _navigator.PushNamed("ReadingLevel1Announcement", "something else");

        var book = Assert.IsType<AdventureBookNavigationObject>(_navigator.TopItem.Args);
        Assert.Equal((-1, 1), (book.Level, book.Sequence));
    }

    [Fact]
    public void A_new_scene_throws_away_everything_that_floats_over_the_old_one()
    {
        _navigator.PushNamed("Login");
        var (first, second) = (new Node("first"), new Node("second"));
        foreach (var popup in new[] { first, second })
        {
            popup.SetParent(null);
            _navigator.Push(new SceneNodeNavigationItem(popup));
        }

        // Pushing the second popup hides the first.
        Assert.Equal((false, true), (first.Active, second.Active));
        _navigator.PushNamed("BOOK");
        _game.Step();

        // The text lists the stack from the top down: both popups are gone, and the page below
        // them stays.
        Assert.Equal("BookActivity\nLoginScene\n", _navigator.ToString());
        Assert.False(first.IsAlive || second.IsAlive);
        // Popups don't count as pages, so the change is reported from LoginScene.
        Assert.Equal("LoginScene > BOOK", _pages[^1]);
    }

    [Fact]
    public void Going_back_to_a_page_that_is_not_there_stays_where_it_is()
    {
        _navigator.PushNamed("Login");
        _navigator.PushNamed("BOOK");

        // The search fails before anything is popped, so both pages are still there.
        Assert.Throws<InvalidOperationException>(() => _navigator.PopUntil(item => item.GetNavigationId() == "MRT"));
        Assert.Equal(2, _navigator.Count);

        _navigator.PopUntil(item => item.GetNavigationId() == "LoginScene");
        Assert.Equal(1, _navigator.Count);
    }

    [Fact]
    public void Nothing_happens_for_an_unknown_route_or_on_an_empty_stack()
    {
        // Route names are compared with their case, so "login" isn't "Login".
        Assert.Throws<KeyNotFoundException>(() => _navigator.PushNamed("login"));
        Assert.Throws<NavigationStackEmptyException>(() => _navigator.PushAndReplaceNamed("Login"));
        Assert.Empty(_pages);
    }

    private void Follow(string word)
    {
        if (word == "-")
        {
            _navigator.Pop();
        }
        else if (word.StartsWith('='))
        {
            _navigator.PushAndReplaceNamed(word[1..]);
        }
        else
        {
            _navigator.PushNamed(word);
        }
    }
}
