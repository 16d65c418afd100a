using System.Net;
using System.Net.Sockets;
using Kivo.Server.Accounts;
using Kivo.Server.Learning;
using Kivo.Server.Progress;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Kivo.Server;

/// <summary>
/// The web services and the content delivery of the game, on one port of this machine.
/// Start it, give <see cref="Domain"/> to the game, dispose it; any number can run in one process.
/// </summary>
public sealed class LocalService : IAsyncDisposable
{
    private static readonly TimeSpan MostWait = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan BetweenCopies = TimeSpan.FromMinutes(5);

    // A child's voice of half a minute has room in it.
    private const long LargestCall = 4 * 1024 * 1024;

    private static int _callCount;

    private readonly KestrelServer _server;
    private readonly Database _database;
    private readonly Action<string> _log;
    private readonly CancellationTokenSource _end = new();
    private Task _preparing = Task.CompletedTask;

    private LocalService(KestrelServer server, Database database, Troubles troubles, Action<string> log)
    {
        (_server, _database, _log) = (server, database, log);
        Troubles = troubles;
    }

    /// <summary>Host and port, as in "127.0.0.1:51234".</summary>
    public string Domain { get; private set; } = "";

    public string Address => "http://" + Domain;

    /// <summary>Tells the parents what happened to their data; null on all good days.</summary>
    public Rescue? Rescue => _database.Rescue;

    /// <summary>Slow, refused and broken calls, for tests of the game.</summary>
    public Troubles Troubles { get; }

    /// <summary>
    /// Starts on other threads, so a game can open its window meanwhile. Fails with a <see cref="StartException"/>.
    /// </summary>
    public static Task<LocalService> Start(LocalServiceOptions options) => Task.Run(() => Open(options));

    /// <summary>
    /// Gives a computer that has lost its name everybody who has played on it, so that the name opens this family from now on.
    /// False where the name has one, or there is none.
    /// </summary>
    public bool GiveFamilyTo(string seed) => _database.Run(data => Families.GiveTo(data, seed));

    /// <summary>After a <see cref="Rescue"/>, the family takes what was saved. Until it has said so, each start asks.</summary>
    public bool GoOn() => Try(_database.GoOn, "with what was saved");

    /// <summary>After a <see cref="Rescue"/>, lets the family choose a day itself. Nothing is thrown away. False when it can't be done.</summary>
    public bool GoOnFrom(GoodDay day) => Try(
        () =>
        {
            _database.GoOnFrom(day);
            _database.Run(Purse.GiveBackUnplayed);
        },
        $"from {day.Copy}");

    public async ValueTask DisposeAsync()
    {
        if (_end.IsCancellationRequested)
        {
            return;
        }

        using var patience = new CancellationTokenSource(MostWait);
        await _server.StopAsync(patience.Token);
        await _end.CancelAsync();
        await _preparing;
        _server.Dispose();
        _database.KeepCopy();
        _database.Dispose();
    }

    private static async Task<LocalService> Open(LocalServiceOptions options)
    {
        Database? database = null;
        try
        {
            var reading = Task.Run(() => ContentPack.Load(options.ContentFolder));
            database = Database.Open(options.DataFolder, options.Clock, options.Log);
            database.Run(Purse.GiveBackUnplayed);
            database.Begin();
            var troubles = new Troubles();
            var service = new LocalService(MakeServer(options.Port), database, troubles, options.Log);
            var pack = await reading;
            foreach (var damage in pack.Damages)
            {
                options.Log($"{damage} The game passes over this activity.");
            }

            // Addresses in replies need the port, which is known only once the server listens.
            var site = new Site(options, pack, database, troubles, () => service.Address);
            await service._server.StartAsync(site, CancellationToken.None);
            var bound = service._server.Features.Get<IServerAddressesFeature>()!.Addresses.Single();
            service.Domain = new Uri(bound).Authority;
            service._preparing = Task.WhenAll(Task.Run(site.Prepare), Task.Run(() => service.KeepCopies(service._end.Token)), service.FirstCall());
            return service;
        }
        catch (Exception e)
        {
            database?.Dispose();
            if (e is IOException or UnauthorizedAccessException or SqliteException)
            {
                throw new StartException($"The local service can't start: {e.Message}", e);
            }

            throw;
        }
    }

    private bool Try(Action goOn, string how)
    {
        try
        {
            goOn();
            return true;
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"The game can't go on {how}: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// The first request of a process takes a tenth of a second, whoever sends it. This one goes while the
    /// game still opens its window.
    /// </summary>
    private async Task FirstCall()
    {
        if (Interlocked.Increment(ref _callCount) > 1)
        {
            return;
        }

        try
        {
            using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
            using var reply = await client.GetAsync(new Uri(Address + Site.Root));
        }
        catch (Exception e) when (e is HttpRequestException or IOException or SocketException or OperationCanceledException)
        {
            // The service was stopped at once, in the middle of the answer or before it.
        }
    }

    /// <summary>Now, and again while a child plays on.</summary>
    private async Task KeepCopies(CancellationToken ct)
    {
        while (!ct.IsCancellationRequested)
        {
            _database.KeepCopy();
            await Task.Delay(BetweenCopies, ct).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
    }

    /// <summary>The bare web server: a host with configuration, logging and routing would take most of the start.</summary>
    private static KestrelServer MakeServer(int port)
    {
        var settings = new KestrelServerOptions
        {
            ApplicationServices = NoServices.Instance,
            AddServerHeader = false,
        };
        settings.Limits.MaxRequestBodySize = LargestCall;
        settings.Listen(IPAddress.Loopback, port, listen => listen.Protocols = HttpProtocols.Http1);
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        return new KestrelServer(Options.Create(settings), transport, NullLoggerFactory.Instance);
    }

    private sealed class NoServices : IServiceProvider
    {
        public static readonly NoServices Instance = new();

        public object? GetService(Type serviceType) => null;
    }
}
