using Kivo.Server;

namespace Kivo.Desktop;

/// <summary>
/// Tries the game's patience: now and then the local service is slow, refuses, loses its answers or starts again. The same
/// seed brings the same days.
/// </summary>
internal sealed class BadDays : IAsyncDisposable
{
    private static readonly (string What, Trouble Trouble)[] Troubles =
    [
        ("is slow", new() { Delay = TimeSpan.FromSeconds(2) }),
        ("refuses everything", new() { Status = 503 }),
        ("loses its answers", new() { At = "/ws/", LosesReply = true }),
        ("has no content", new() { At = "/content/", Status = 404 }),
    ];

    private readonly CancellationTokenSource _end = new();
    private readonly LocalServiceOptions _options;
    private readonly Random _random;
    private readonly Task _days;
    private LocalService? _service;

    /// <param name="starting">The service, which belongs to the bad days from now on.</param>
    /// <param name="seed">Which bad days.</param>
    public BadDays(LocalServiceOptions options, Task<LocalService> starting, int seed)
    {
        _options = options;
        _random = new Random(seed);
        _days = Task.Run(() => Go(starting, _end.Token));
    }

    public async ValueTask DisposeAsync()
    {
        await _end.CancelAsync();
        await _days;
        if (_service is not null)
        {
            await _service.DisposeAsync();
        }

        _end.Dispose();
    }

    private async Task Go(Task<LocalService> starting, CancellationToken ct)
    {
        try
        {
            _service = await starting;
            while (true)
            {
                await Pause(10, 40, ct);
                var next = _random.Next(Troubles.Length + 1);
                if (next == Troubles.Length)
                {
                    await StartAgain(_service, ct);
                    continue;
                }

                Tell(Troubles[next].What);
                _service.Troubles.Add(Troubles[next].Trouble);
                await Pause(2, 8, ct);
                _service.Troubles.Clear();
                Tell("is well again");
            }
        }
        catch (Exception e) when (e is OperationCanceledException or StartException)
        {
            // The game was closed, or says itself that there is no service.
        }
    }

    private async Task StartAgain(LocalService service, CancellationToken ct)
    {
        Tell("is gone");
        var port = new Uri(service.Address).Port;
        _service = null;
        await service.DisposeAsync();
        await Pause(1, 6, ct);
        _service = await LocalService.Start(_options with { Port = port });
        Tell("is back");
    }

    private Task Pause(int fromSeconds, int toSeconds, CancellationToken ct) =>
        Task.Delay(TimeSpan.FromSeconds(fromSeconds + (_random.NextDouble() * (toSeconds - fromSeconds))), ct);

    private static void Tell(string what) => Console.Error.WriteLine($"Bad day: the service {what}.");
}
