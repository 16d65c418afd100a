using System.Globalization;
using App.Core.Bootloader;
using Kivo.Server;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace Kivo.Tests;

/// <summary>
/// A family's computer: the real local service with its data, and the files of the game. Both last from one game to the
/// next, so that a test can close the game and open it again.
/// </summary>
public sealed class TestHome : IDisposable
{
    private static readonly string ShippedFolder = Path.Combine(AppContext.BaseDirectory, "shipped");
    private static readonly string Pack = Path.Combine(AppContext.BaseDirectory, "pack");

    private readonly bool _isLent;

    public TestHome(Func<LocalServiceOptions, LocalServiceOptions>? change = null)
        : this(Directory.CreateTempSubdirectory("home").FullName, Folders.InMemory() with { Shipped = new DiskFolder(ShippedFolder) }, change)
    {
    }

    /// <summary>Keeps the game's files there too, and leaves everything behind.</summary>
    public TestHome(string folder, Func<LocalServiceOptions, LocalServiceOptions>? change = null)
        : this(Path.Combine(folder, "service"), Folders.OnDisk(ShippedFolder, Path.Combine(folder, "game"), Path.Combine(folder, "cache"), folder), change) => _isLent = true;

    private TestHome(string dataFolder, Folders folders, Func<LocalServiceOptions, LocalServiceOptions>? change)
    {
        DataFolder = dataFolder;
        Folders = folders;
        var options = new LocalServiceOptions
        {
            DataFolder = DataFolder,
            ContentFolder = Pack,
            Log = Console.Error.WriteLine,
        };
        options = change?.Invoke(options) ?? options;
        HasTools = options.HasTools;
        Service = LocalService.Start(options).GetAwaiter().GetResult();
    }

    /// <summary>The numbers of all activities that tests can play. Only one of them: <c>GAME=3300 ./test a_game</c>.</summary>
    public static IEnumerable<int> Activities => Directory.EnumerateFiles(Path.Combine(Pack, "activities"), $"{Environment.GetEnvironmentVariable("GAME") ?? "*"}.json")
        .Select(static file => int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture)).Order();

    /// <summary>Orders trouble with <c>Service.Troubles.Add</c>.</summary>
    public LocalService Service { get; }

    /// <summary>A tester lives here: the game shows the panel.</summary>
    public bool HasTools { get; }

    public Folders Folders { get; }

    /// <summary>What the service writes: its data, and the game's events and errors as readable lines.</summary>
    public string DataFolder { get; }

    internal ServerOverrides Servers => ServerOverrides.At("http://", Service.Domain);

    internal FamilyData Family => new()
    {
        GiveTo = Service.GiveFamilyTo,
        Rescue = Service.Rescue is { } rescue
            ? new(rescue.IsDamage, rescue.DamagedFile, new(null, Tell(rescue.Saved), Service.GoOn), [.. rescue.Days.Select(day => new DataDay(day.Day, Tell(day.Children), () => Service.GoOnFrom(day)))])
            : null,
    };

    private static (string, int, int)[] Tell(IEnumerable<ChildThen> children) => [.. children.Select(static child => (child.Name, child.Stars, child.Tickets))];

    /// <summary>An activity's type, which is also its route.</summary>
    public static string KindOf(int activity) => (string)JObject.Parse(File.ReadAllText(Path.Combine(Pack, $"activities/{activity}.json")))["type"]!; // The service has read it, too.

    public void Dispose()
    {
        Service.DisposeAsync().AsTask().GetAwaiter().GetResult();
        if (!_isLent)
        {
            Directory.Delete(DataFolder, recursive: true);
        }
    }
}
