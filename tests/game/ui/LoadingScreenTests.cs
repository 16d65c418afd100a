using System.Globalization;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Ui;

public sealed class LoadingScreenTests
{
    /// <summary>Each line: what is called when, then a time at which everything is covered and one at which nothing is.</summary>
    [Theory]
    [InlineData("0 show; 0 hide", 0.35, 0.7)]
    [InlineData("0 show; 3 hide", 3, 3.3)]
    [InlineData("0 hide; 0.1 show; 0.2 show; 2 hide", 1.9, 2.3)]
    [InlineData("0 show; 0.5 hide; 0.6 show", 9, null)]
    [InlineData("0 show; 2 hide; 2.1 show", 9, null)]
    [InlineData("0 show; 0.1 hide; 0.3 show; 0.35 hide", 0.45, 0.8)]
    [InlineData("0 show; 2 hide; 2.1 show; 2.2 hide", 2.45, 2.8)]
    public void The_cover_neither_flashes_nor_stays(string calls, double coveredAt, double? freeAt)
    {
        using var game = new SampleStage();
        var screen = GlobalContext.Need<ILoadingScreen>();
        var start = Time.Now;
        var ended = new List<Task>();
        foreach (var call in calls.Split("; ").Select(static call => call.Split(' ')))
        {
            game.Run(double.Parse(call[0], CultureInfo.InvariantCulture) - (Time.Now - start));
            ended.Add(call[1] == "show" ? screen.ShowFull(LoadingScreenType.DEFAULT) : screen.HideFull());
        }

        game.Run(coveredAt - (Time.Now - start));
        Assert.Equal(1, Cover(game), 0.01);
        if (freeAt is { } free)
        {
            game.Run(free - (Time.Now - start));
            Assert.Equal(0, Cover(game));
        }

        game.Run(0.1);
        Assert.All(ended, static task => Assert.True(task.IsCompletedSuccessfully));
    }

    /// <summary>A column of pixels that is white from top to bottom would be a gap between the clouds, and a red one a hole in them.</summary>
    [Theory]
    [InlineData(LoadingScreenType.DEFAULT, 4f / 3)]
    [InlineData(LoadingScreenType.CLOUDS, 16f / 9)]
    [InlineData(LoadingScreenType.HAMSTER, 12f / 5)]
    public void Closed_clouds_are_one_sky(LoadingScreenType type, float shape)
    {
        using var game = ShowOverRed(type, 1, shape);
        var (greens, width) = ReadGreens(game);
        Assert.All(Enumerable.Range(0, width), x => Assert.InRange(greens.Where((_, at) => at % width == x).Min(), 230, 245));
    }

    [Fact]
    public void Clouds_that_come_are_nowhere_seen_twice()
    {
        using var game = ShowOverRed(LoadingScreenType.DEFAULT, 0.05);
        Assert.InRange(Cover(game), 0.3, 0.7);
        Assert.Equal(255 * Cover(game), ReadGreens(game).Greens.Max(), 3f);
    }

    private static SampleStage ShowOverRed(LoadingScreenType type, double seconds, float shape = 16f / 9)
    {
        var game = new SampleStage(static () => [new UiNode("Red", new Canvas(), new Plate { Radius = 0, Fill = Colour.Hex("#FF0000") })], height: 270, shape: shape);
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().ShowFull(type));
        game.Run(seconds);
        return game;
    }

    private static (byte[] Greens, int Width) ReadGreens(SampleStage game)
    {
        using var picture = Texture.Decode(game.Picture());
        return ([.. picture!.ReadPixels().Chunk(4).Select(static pixel => pixel[1])], picture.Width);
    }

    private static float Cover(GameDriver game) => game.TryFind("Cloud")?.Need<CanvasGroup>().Alpha ?? 0;
}
