namespace Zerin.Engine;

/// <summary>
/// Shows the title, text, links and buttons of a web page on a card. Runs no scripts and keeps no cookies. Links with a
/// registered scheme become messages.
/// </summary>
public sealed class WebCard : Component
{
    /// <summary>A link with a registered scheme was followed.</summary>
    public event Action<string>? Message;

    /// <summary>Told for every load, also for one that failed.</summary>
    public event Action<bool>? PageFinished;
    public event Action? Closed;

    public IReadOnlyList<string> MessageSchemes { get; set; } = [];
    public bool ShowsToolbar { get; set; } = true;

    public void Load(string address) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Hide() => throw new NotImplementedException();

    private void Tell()
    {
        Message?.Invoke("");
        PageFinished?.Invoke(false);
        Closed?.Invoke();
    }
}
