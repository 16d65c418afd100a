using Kivo.Desktop;
using Zerin.Engine;

LaunchOptions options;
try
{
    options = LaunchOptions.Read(args);
}
catch (FormatException e)
{
    Console.Error.WriteLine($"{e.Message}\n\n{LaunchOptions.Usage}");
    return 2;
}

var (width, height) = options.WindowSize ?? (1920, 1080);
using var game = new Game(new Devices
{
    // A picture is the same without a window, and needs no display.
    Window = options.Picture is null ? new SdlWindow("Kivo", width, height) : new NoWindow(width, height),
    Arguments = args,
});
Scene.Register(SampleScene.Name, SampleScene.Build);
var scene = options.Scene ?? SampleScene.Name;
if (!Scene.Exists(scene))
{
    Console.Error.WriteLine($"There is no scene '{scene}'.");
    return 2;
}

Scene.Load(scene);
if (options.Picture is { } file)
{
    Loop.Forget(SavePicture(file));
}

game.Run();
return 0;

static async Task SavePicture(string file)
{
    await Snapshot.SaveWhenSettled(file, Application.RunToken);
    Application.Quit();
}
