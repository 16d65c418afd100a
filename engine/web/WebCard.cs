using System.Text;

namespace Zerin.Engine;

/// <summary>
/// The behaviour of a card that shows the title, text, links, buttons and fields of a web page. Runs no scripts and keeps
/// no cookies. Links with a registered scheme become messages. Its view draws <see cref="Page"/> and calls
/// <see cref="Follow"/> and <see cref="Send"/>; a <see cref="CanvasGroup"/> on the same node fades with it.
/// </summary>
public sealed class WebCard : Component
{
    private const float FadeSeconds = 0.4f;

    private readonly List<WebPage> _history = [];
    private int _place = -1;
    private int _loadNumber;

    /// <summary>Another page is to be shown.</summary>
    public event Action<WebPage>? PageChanged;

    /// <summary>A link with a registered scheme was followed; the link as the page wrote it.</summary>
    public event Action<string>? Message;

    /// <summary>Told for every load, also for one that failed: true for a status from 200 to 299.</summary>
    public event Action<bool>? PageFinished;

    /// <summary>The player pressed "done".</summary>
    public event Action? Closed;

    public IReadOnlyList<string> MessageSchemes { get; set; } = [];
    public bool ShowsToolbar { get; set; } = true;
    public bool IsShown { get; private set; }

    /// <summary>What was asked for last, whether it arrived or not.</summary>
    public string Address { get; private set; } = "";

    /// <summary>Null until a page has arrived.</summary>
    public WebPage? Page => _place < 0 ? null : _history[_place];
    public bool CanGoBack => _place > 0;
    public bool CanGoForward => _place < _history.Count - 1;

    /// <summary>Fetches a page. Takes the place of a load that still runs.</summary>
    public void Load(string address) => Loop.Forget(LoadPage(new HttpRequest("GET", address), Token));

    /// <summary>Goes where a link or button of the page leads.</summary>
    public void Follow(string target)
    {
        var isAbsolute = Uri.TryCreate(target, UriKind.Absolute, out var address) && !address.IsFile;
        if (isAbsolute && MessageSchemes.Contains(address!.Scheme)) // It has been read.
        {
            Message?.Invoke(target);
        }
        else if (isAbsolute || Uri.TryCreate(new Uri(Page?.Address ?? "about:blank"), target, out address))
        {
            Load(address!.AbsoluteUri); // It has been read here too.
        }
        else
        {
            Log.Warning("A link of a web page leads nowhere; nothing happens.");
        }
    }

    /// <summary>Sends what was filled in, with the value of the button itself, and shows the answer.</summary>
    public void Send(WebPart button, IEnumerable<KeyValuePair<string, string>> fields)
    {
        if (Page is { } page && Uri.TryCreate(new Uri(page.Address), button.Target, out var address))
        {
            var values = fields.Append(new(button.Name, button.Value)).Where(static field => field.Key.Length > 0);
            var body = string.Join('&', values.Select(static field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}"));
            Loop.Forget(LoadPage(
                new HttpRequest("POST", address.AbsoluteUri) { Body = Encoding.UTF8.GetBytes(body), ContentType = "application/x-www-form-urlencoded" }, Token));
        }
    }

    public void GoBack() => Return(_place - 1);

    public void GoForward() => Return(_place + 1);

    public void Show()
    {
        IsShown = true;
        Node.Active = true;
        Get<CanvasGroup>()?.FadeTo(1, FadeSeconds);
    }

    public void Hide()
    {
        IsShown = false;
        if (Get<CanvasGroup>() is { } group)
        {
            Loop.Forget(FadeAway(group));
        }
        else
        {
            Node.Active = false;
        }
    }

    /// <summary>The answer to the toolbar's "done".</summary>
    public void Close()
    {
        Hide();
        Closed?.Invoke();
    }

    private async Task FadeAway(CanvasGroup group)
    {
        await group.FadeTo(0, FadeSeconds).Ended;
        if (!IsShown)
        {
            Node.Active = false;
        }
    }

    /// <summary>What the page told may have changed since, by the player's own hand: it is seen at once, and loaded again.</summary>
    private void Return(int place)
    {
        if (GoTo(place))
        {
            Loop.Forget(LoadPage(new HttpRequest("GET", _history[place].Address), Token, isKnown: true));
        }
    }

    private async Task LoadPage(HttpRequest request, CancellationToken ct, bool isKnown = false)
    {
        var (number, address) = (++_loadNumber, request.Url);
        Address = address;
        var result = await Fetch(request, ct);
        ct.ThrowIfCancellationRequested();
        address = result.Address ?? address;
        var page = await Background.Run(() => new WebPageReader(address, result.Text).Read(), ct);
        if (number != _loadNumber)
        {
            return;
        }

        Address = address;
        if (isKnown)
        {
            if (result.Succeeded && !page.Parts.SequenceEqual(_history[_place].Parts))
            {
                _history[_place] = page;
                GoTo(_place);
            }
        }
        else if (page.Parts.Count > 0)
        {
            _history.RemoveRange(_place + 1, _history.Count - _place - 1);
            _history.Add(page);
            GoTo(_history.Count - 1);
        }

        if (!result.Succeeded)
        {
            Log.Warning($"The web page {address} can't be shown: {result.Error}");
        }

        PageFinished?.Invoke(result.Status is >= 200 and <= 299);
    }

    private static async Task<HttpResult> Fetch(HttpRequest request, CancellationToken ct)
    {
        if (AssetFile.IsWeb(request.Url))
        {
            return await Http.Send(request, ct);
        }

        await Loop.NextFrame(ct);
        return HttpResult.NoAnswer(HttpOutcome.NetworkError, "Only http and https lead to a page.");
    }

    private bool GoTo(int place)
    {
        if (place < 0 || place >= _history.Count)
        {
            return false;
        }

        _place = place;
        PageChanged?.Invoke(_history[place]);
        return true;
    }
}
