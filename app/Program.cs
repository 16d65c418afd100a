using System.Globalization;
using System.Runtime;
using System.Runtime.InteropServices;
using System.Text.Json;
using App.Activities.Frame;
using App.Core.Bootloader;
using App.DebugMenu.LogArchive;
using App.Start;
using BuildVariant.Scripts;
using Kivo.Desktop;
using Kivo.Hearing;
using Kivo.Server;
using Kivo.Server.Learning;
using Kivo.Server.Store;
using Zerin.Engine;

Terminal.Find();
if (MissingParts.Find() is { } missing)
{
    Terminal.TellInWindow(missing);
    return 1;
}

LaunchOptions options;
try
{
    options = LaunchOptions.Read(args);
}
catch (FormatException e)
{
    Terminal.Tell($"{e.Message}\n\n{LaunchOptions.Usage}");
    return 2;
}

if (options.WantsHelp)
{
    Terminal.Answer(LaunchOptions.Usage);
    return 0;
}

MemoryCare.Begin();
Privacy.Keep();
Game.Prepare();
IDisposable? mark = null;
var other = options.Picture is null ? OneGame.LookFor(options, out mark) : OtherGame.None;
if (other == OtherGame.TakesOver)
{
    Console.Error.WriteLine("The game is open already and comes to the front. Another family plays beside it with --data FOLDER.");
    return 0;
}

using var ended = mark;
if (mark is not null && options.Scene is null)
{
    // The runtime notes which code a start needs. From the second start on it gets that ready beside the game.
    ProfileOptimization.SetProfileRoot(options.DataFolder);
    ProfileOptimization.StartProfile("start.profile");
}

// Starts on threads of its own, while the window opens.
var service = new LocalServiceOptions
{
    DataFolder = Path.Combine(options.DataFolder, "service"),
    ContentFolder = options.ContentFolder,
    Language = CultureInfo.CurrentUICulture.Name,
    Log = Console.Error.WriteLine,
    HasTools = options.HasTools,
    AsksForTerms = () => !options.IsInstant && BuildVariantSystem.ReadSettings(new DiskFolder(ShippedFolder())).TermsAcceptanceEnabled,
};
var starting = other == OtherGame.Hangs ? Task.FromException<LocalService>(new HangingGameException()) : LocalService.Start(service);
await using var badDays = options.BadDaysSeed is { } seed ? new BadDays(service, starting, seed) : null;
IDisposable? lastPatience = null;
try
{
    var (servers, family) = (Answering(starting, options.DataFolder), FamilyDataOf(starting, isAsked: !options.IsInstant));
    return Play(options, [.. options.Link, .. args], servers, family, isAlone: mark is not null, closed: () =>
    {
        OneGame.SayClosed(options, mark);
        lastPatience = LastPatience.Begin(starting);
    });
}
catch (NoScreenException e)
{
    Terminal.Tell(e.Message);
    return 1;
}
finally
{
    lastPatience?.Dispose(); // The devices have let go; what follows knows its own end.
    if (badDays is null)
    {
        await Stop(starting);
    }
}

static string ShippedFolder() => Path.Combine(AppContext.BaseDirectory, "shipped");

static int Play(LaunchOptions options, string[] arguments, Task<ServerOverrides> servers, Task<FamilyData> family, bool isAlone, Action closed)
{
    var (width, height) = options.WindowSize ?? (1920, 1080);

    // A picture is the same without a window, and needs no display.
    IWindow window = options.Picture is null ? new SdlWindow("Kivo", width, height, opensFullScreen: options.WindowSize is null) : new NoWindow(width, height);
    if (options.Scene is null)
    {
        window.Open(); // While the library that draws is still being read.
    }

    using var game = new Game(new Devices
    {
        Window = window,
        Sound = new SdlSound(),
        Microphone = new SdlMicrophone(),
        Folders = Folders.OnDisk(
            shipped: ShippedFolder(),
            persistent: Path.Combine(options.DataFolder, "game"),
            cache: Path.Combine(options.DataFolder, "cache"),
            userProfile: options.HasOwnData ? options.DataFolder : null),
        Arguments = arguments,
        TakesLinks = GameLinks.CanCome(options),
        OpenPage = address =>
        {
            GameLinks.BringHere(options);
            return SystemBrowser.Open(address);
        },
    });
    if (isAlone)
    {
        DeepLinks.ListenToLaterStarts(options.GameId);
    }

    GameSetup.Register();
    NameActivity(options);
    var scene = options.Scene ?? GameSetup.FirstScene;
    if (!Scene.Exists(scene))
    {
        Terminal.Tell($"There is no scene '{scene}'. These are there: {string.Join(", ", Scene.Names)}.");
        return 2;
    }

    GameSetup.Begin(scene, new StartOptions
    {
        Servers = servers,
        Family = family,
        DataFolder = options.DataFolder,
        Language = CultureInfo.CurrentUICulture.Name,
        IsInstant = options.IsInstant,
        HasTools = options.HasTools,
        KeepsWindow = options.WindowSize is not null || options.Picture is not null,
    });
    if (isAlone)
    {
        GameLinks.ShowInMenu(options);
        _ = LogArchiver.Current; // What goes wrong at home can be looked at afterwards.
    }

    Loop.Forget(StartWatch.TellHowLongTheStartTook());
    Loop.Forget(ShowIcon());
    Loop.Forget(LiveChanges.Show(CancellationToken.None));
    Loop.Forget(MemoryCare.TidyUpBetweenScenes());
    Loop.Forget(TellWithoutServers(servers, isWholeGame: scene == GameSetup.FirstScene && options.Picture is null));
    var picture = options.Picture is { } file ? SavePicture(file) : Task.CompletedTask;
    Loop.Forget(picture);

    // Ctrl+C and the end of the desktop's session close the game like its window: nothing gets lost.
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
    using var end = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        game.AskToQuit();
    }

    game.Run();
    closed();
    return servers.IsFaulted || picture.IsFaulted ? 1 : 0;
}

// An activity is opened by its number.
static void NameActivity(LaunchOptions options)
{
    var file = Path.Combine(options.ContentFolder, "activities", $"{options.Scene}.json");
    if (!int.TryParse(options.Scene, out var id) || !File.Exists(file))
    {
        return;
    }

    try
    {
        using var activity = JsonDocument.Parse(File.ReadAllText(file));
        SampleActivity.Register($"{activity.RootElement.GetProperty("type")}", id);
    }
    catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
    {
        Terminal.Tell($"{file} can't be read: {e.Message}");
    }
}

static async Task<ServerOverrides> Answering(Task<LocalService> starting, string dataFolder)
{
    try
    {
        return ServerOverrides.At("http://", (await starting).Domain);
    }
    catch (ContentPackException e)
    {
        throw new CannotStartException("start_no_lessons", null, e);
    }
    catch (HangingGameException e)
    {
        throw new CannotStartException("start_other_game", null, e);
    }
    catch (NewerDataException e)
    {
        throw new CannotStartException("start_newer_data", dataFolder, e);
    }
    catch (StartException e)
    {
        throw new CannotStartException("start_no_saving", dataFolder, e);
    }
}

static async Task<FamilyData> FamilyDataOf(Task<LocalService> starting, bool isAsked)
{
    var service = await starting;
    return new FamilyData
    {
        GiveTo = seed =>
        {
            try
            {
                return service.GiveFamilyTo(seed);
            }
            catch (InvalidOperationException)
            {
                return false; // The service has ended.
            }
        },
        Rescue = isAsked && service.Rescue is { } rescue ? QuestionAbout(rescue) : null,
    };

    DataRescue QuestionAbout(Rescue rescue)
    {
        var saved = new DataDay(null, Tell(rescue.Saved), service.GoOn);
        var days = rescue.Days.Select(day => new DataDay(day.Day, Tell(day.Children), () => service.GoOnFrom(day)));
        return new(rescue.IsDamage, rescue.DamagedFile, saved, [.. days]);
    }

    static (string, int, int)[] Tell(IEnumerable<ChildThen> children) => [.. children.Select(static child => (child.Name, child.Stars, child.Tickets))];
}

static async Task TellWithoutServers(Task servers, bool isWholeGame)
{
    try
    {
        await servers;
    }
    catch (CannotStartException e)
    {
        Console.Error.WriteLine(e.Message);
        if (!isWholeGame)
        {
            Application.Quit(); // The whole game tells the parents in its window.
        }
    }
}

static async Task ShowIcon()
{
    // The first picture of the game comes before that of its icon.
    await Loop.EndOfFrame();
    await Loop.EndOfFrame();
    var file = Folders.Current.Shipped.Read("icon.svg");
    using var icon = await Background.Run(() => Texture.Decode(file), Application.RunToken);
    if (icon is not null)
    {
        Display.ShowIcon(icon);
    }
}

static async Task SavePicture(string file)
{
    try
    {
        await Snapshot.SaveWhenSettled(file, Application.RunToken);
    }
    finally
    {
        Application.Quit(); // Nobody could close a game without a window.
    }
}

static async Task Stop(Task<LocalService> starting)
{
    if (starting.IsCompletedSuccessfully)
    {
        await (await starting).DisposeAsync();
    }
}
