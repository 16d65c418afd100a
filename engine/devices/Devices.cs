namespace Zerin.Engine;

/// <summary>Everything outside the game that it touches. The defaults need no window, no sound and no network.</summary>
public sealed record Devices : IDisposable
{
    public IClock Clock { get; init; } = new SystemClock();
    public IWindow Window { get; init; } = new NoWindow();
    public ISoundOutput Sound { get; init; } = new NoSoundOutput();
    public IMicrophoneInput Microphone { get; init; } = new NoMicrophone();
    public IHttpTransport Http { get; init; } = new WebTransport();
    public Platform Platform { get; init; } = Platform.OfThisComputer;
    public Folders Folders { get; init; } = Folders.InMemory();

    /// <summary>Shows a web page outside the game, see <see cref="SystemBrowser"/>. False when it can't.</summary>
    public Func<Uri, Task<bool>> OpenPage { get; init; } = static _ => Task.FromResult(false);

    /// <summary>Whether a page outside can end with a link that comes to this game.</summary>
    public bool TakesLinks { get; init; } = true;

    /// <summary>Null draws other numbers each time.</summary>
    public int? Seed { get; init; }

    public IReadOnlyList<string> Arguments { get; init; } = [];

    public void Dispose()
    {
        Window.Dispose();
        Sound.Dispose();
        Microphone.Dispose();
        Http.Dispose();
    }
}
