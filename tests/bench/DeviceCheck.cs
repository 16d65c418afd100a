using System.Globalization;
using App.LearningPath.AdventureBook;
using App.Loading;
using Zerin.Navigation;
using Zerin.State;

namespace Zerin.Engine.Bench;

/// <summary>
/// Comes along into the real game, whose window a graphics device draws, and has the processor draw the same moment of a game of each
/// kind. To a child both have to look the same.
/// </summary>
internal sealed class DeviceCheck
{
    private const double SecondsToSettle = 3;

    // Each rounds in its own way, and what moves may be a little sharper on the one: so much was seen of that. Where something
    // as large as a child's finger is missing, many more colours are clearly different.
    private const int ClearlyDifferent = 32;
    private const double MostPercent = 0.1;

    private readonly CancellationToken _ct = Application.RunToken;
    private int _passed;
    private int _failed;

    public async Task Play()
    {
        var companion = new Companion();
        await Loop.Until(Companion.IsOnPath, _ct);
        await Loop.Seconds(SecondsToSettle, _ct);
        Compare("The learning path");
        await OpenAdventureBook();
        Compare("The adventure book, with the grey pictures of what is still to come,");
        await companion.Leave();
        foreach (var game in Companion.OneOfEachKind())
        {
            await companion.Open(game);
            await Loop.Seconds(SecondsToSettle, _ct);
            Compare(game.Type);
            await companion.Leave();
        }

        Console.WriteLine($"{_passed} passed, {_failed} failed");
        Application.Quit();
    }

    private async Task OpenAdventureBook()
    {
        await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT);
        GlobalContext.Need<Navigator>().PushNamed(AdventureBookScene.Name);
        await Loop.Until(static () => Scene.FindAll<Image>().Any(static picture => picture.Effects?.GetFloat(Material.GreyName) > 0), _ct);
        await Loop.Until(static () => !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), _ct);
        await Loop.Seconds(SecondsToSettle, _ct);
    }

    private void Compare(string what)
    {
        var pictures = Game.Current.Pictures;
        using var byDevice = pictures.TakePicture();
        var problem = pictures.IsDrawnByDevice ? "" : ": no graphics device has drawn it";
        using var memory = new MemorySurface(Display.WindowSize.Width, Display.WindowSize.Height);
        pictures.Paint(memory);
        using var byProcessor = pictures.TakePicture();
        var percent = Difference(byDevice.ReadPixels(), byProcessor.ReadPixels());
        if (percent > MostPercent)
        {
            problem = string.Create(CultureInfo.InvariantCulture, $": {percent:0.000} % of the colours are different");
        }

        (_passed, _failed) = problem.Length == 0 ? (_passed + 1, _failed) : (_passed, _failed + 1);
        Console.WriteLine($"{(problem.Length == 0 ? "ok    " : "FAILED")}  {what} looks the same, drawn by a graphics device and by the processor{problem}");
    }

    private static double Difference(byte[] a, byte[] b) =>
        100.0 * a.Zip(b).Count(static pair => Math.Abs(pair.First - pair.Second) > ClearlyDifferent) / a.Length;
}
