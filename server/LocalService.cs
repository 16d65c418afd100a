using System.Net;
using Kivo.Server.Learning;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Kivo.Server;

/// <summary>
/// The web services and the content delivery of the game, on one port of this machine.
/// Start it, give <see cref="Domain"/> to the game, dispose it; any number can run in one process.
/// </summary>
public sealed class LocalService : IAsyncDisposable
{
    private readonly KestrelServer _server;
    private readonly Database _database;

    private LocalService(KestrelServer server, Database database, Troubles troubles)
    {
        _server = server;
        _database = database;
        Troubles = troubles;
    }

    /// <summary>Host and port, as in "127.0.0.1:51234".</summary>
    public string Domain { get; private set; } = "";

    public string Address => "http://" + Domain;

    /// <summary>Slow, refused and broken calls, for tests of the game.</summary>
    public Troubles Troubles { get; }

    /// <summary>Starts on other threads, so a game can open its window meanwhile.</summary>
    public static Task<LocalService> Start(LocalServiceOptions options) => Task.Run(() => Open(options));

    public async ValueTask DisposeAsync()
    {
        await _server.StopAsync(CancellationToken.None);
        _server.Dispose();
        _database.Dispose();
    }

    private static async Task<LocalService> Open(LocalServiceOptions options)
    {
        var reading = Task.Run(() => ContentPack.Load(options.ContentFolder));
        var database = Database.Open(options.DataFolder, options.Clock, options.Log);
        try
        {
            var troubles = new Troubles();
            var service = new LocalService(MakeServer(options.Port), database, troubles);
            // Addresses in replies need the port, which is known only once the server listens.
            var site = new Site(options, await reading, database, troubles, () => service.Address);
            await service._server.StartAsync(site, CancellationToken.None);
            var bound = service._server.Features.Get<IServerAddressesFeature>()!.Addresses.Single();
            service.Domain = new Uri(bound).Authority;
            return service;
        }
        catch
        {
            database.Dispose();
            throw;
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
