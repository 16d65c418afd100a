using App.Bootloader;
using Kivo.Server;
using Zerin.Engine;

namespace Kivo.Tests;

/// <summary>
/// A family's computer: the real local service with its data, and the files of the game. Both last from one game to the
/// next, so that a test can close the game and open it again.
/// </summary>
public sealed class TestHome : IDisposable
{
    public TestHome(Func<LocalServiceOptions, LocalServiceOptions>? change = null)
    {
        var options = new LocalServiceOptions
        {
            DataFolder = DataFolder,
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "pack"),
            Log = Console.Error.WriteLine,
        };
        Service = LocalService.Start(change?.Invoke(options) ?? options).GetAwaiter().GetResult();
    }

    /// <summary>Orders trouble with <c>Service.Troubles.Add</c>.</summary>
    public LocalService Service { get; }

    public Folders Folders { get; } =
        Folders.InMemory() with { Shipped = new DiskFolder(Path.Combine(AppContext.BaseDirectory, "shipped")) };

    /// <summary>What the service writes: its data, and the game's events and errors as readable lines.</summary>
    public string DataFolder { get; } = Directory.CreateTempSubdirectory("home").FullName;

    internal ServerOverrides Servers => ServerOverrides.At("http://", Service.Domain);

    public void Dispose()
    {
        Service.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Directory.Delete(DataFolder, recursive: true);
    }
}
