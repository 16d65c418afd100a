using System.Text;
using Zerin.Navigation.Items;

namespace Zerin.Navigation;

/// <summary>
/// The pages that the player can go back through. Pushing shows a page, popping shows the one below again. A scene
/// finds what it was opened with in <c>TopItem.Args</c>.
/// </summary>
public class Navigator
{
    private const string Itself = "navigator";

    // The same item may stand here several times, so each visit keeps its own arguments while it is covered.
    private readonly Stack<Visit> _navigationItems = new();
    private bool _isClosed;

    /// <summary>Told of each push and pop. A listener that fails also fails the push or pop.</summary>
    public event Action<NavigationInfo>? OnPageLoad;

    public RouteGenerator RouteGenerator { get; set; } = new();

    public int Count => _navigationItems.Count;

    public NavigationItem TopItem => _navigationItems.Peek().Item;

    /// <summary>
    /// For a page that leads on by itself after a wait: in that time somebody may have gone elsewhere, or begun the game
    /// again. What it opens then would cover the page that was asked for.
    /// </summary>
    public bool IsOn(NavigationItem page) => Top == page;

    /// <summary>To be asked before the loading screen comes: the server may send names that this build has no page for.</summary>
    public bool CanOpen(string name) => RouteGenerator.Routes.TryGetValue(name, out var item) && item.CanOpen;

    public void PushNamed(string name, object? navArgs = null, string referrer = Itself) =>
        Push(RouteGenerator.Find(name), navArgs, referrer);

    public void Push(NavigationItem item, object? navArgs = null, string referrer = Itself)
    {
        if (_isClosed)
        {
            return;
        }

        var storedArgs = item.GetStoredArgs();
        if (_navigationItems.TryPeek(out var covered))
        {
            covered.Args = covered.Item.Args;
            covered.Item.OnLoseFocus();
        }

        if (item.GetItemType() == NavigationItemType.Screen)
        {
            DropModals();
        }

        TellPageLoad(from: Top, to: item, referrer);
        item.Args = storedArgs ?? navArgs;
        item.OnPush();
        _navigationItems.Push(new Visit(item));
    }

    public void PushAndReplaceNamed(string name, object? navArgs = null, string referrer = Itself)
    {
        var item = RouteGenerator.Find(name);
        PushAndReplace(item, navArgs, referrer);
    }

    public void PushAndReplace(NavigationItem item, object? navArgs = null, string referrer = Itself)
    {
        Pop(referrer);
        Push(item, navArgs, referrer);
    }

    public NavigationItem Pop(string referrer = Itself)
    {
        if (!_navigationItems.TryPop(out var left))
        {
            throw new NavigationStackEmptyException("There are no more Navigation Items on the stack!");
        }

        left.Item.OnPop();
        if (_navigationItems.TryPeek(out var uncovered))
        {
            uncovered.Item.Args = uncovered.Args;
            uncovered.Item.OnGainFocus();
        }

        TellPageLoad(from: left.Item, to: Top, referrer);
        return left.Item;
    }

    /// <summary>Goes back to the nearest page that fits. When none does it fails and stays where it is.</summary>
    public void PopUntil(Func<NavigationItem, bool> isItem)
    {
        var above = _navigationItems.TakeWhile(visit => !isItem(visit.Item)).Count();
        if (above == Count)
        {
            throw new InvalidOperationException("No page on the navigator's stack is the one to go back to.");
        }

        for (; above > 0; above--)
        {
            Pop();
        }
    }

    public void PopAll()
    {
        while (Count > 0)
        {
            Pop();
        }
    }

    /// <summary>Leaves all pages and opens none any more: the game begins again, and whoever still wants to go somewhere comes too late.</summary>
    public void Close()
    {
        PopAll();
        _isClosed = true;
    }

    /// <summary>One line a page, the top one first.</summary>
    public override string ToString() => _navigationItems
        .Aggregate(new StringBuilder(), static (text, visit) => text.Append(visit.Item).Append('\n'))
        .ToString();

    private NavigationItem? Top => _navigationItems.TryPeek(out var visit) ? visit.Item : null;

    private void DropModals()
    {
        var visits = _navigationItems.ToArray();
        _navigationItems.Clear();
        foreach (var modal in visits.Where(IsModal))
        {
            modal.Item.OnPop();
        }

        foreach (var screen in visits.Reverse().Where(static visit => !IsModal(visit)))
        {
            _navigationItems.Push(screen);
        }
    }

    private static bool IsModal(Visit visit) => visit.Item.GetItemType() == NavigationItemType.Modal;

    private void TellPageLoad(NavigationItem? from, NavigationItem? to, string referrer) => OnPageLoad?.Invoke(new(
        from?.GetNavigationId() ?? "empty Id",
        from?.ToString() ?? "empty page",
        to?.GetNavigationId() ?? "empty Id",
        to?.ToString() ?? "empty page",
        referrer));

    private sealed class Visit(NavigationItem item)
    {
        public NavigationItem Item { get; } = item;

        public object? Args { get; set; }
    }
}
