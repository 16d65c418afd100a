using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class RestWatchTests : IDisposable
{
    private readonly SampleStage _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_happens_after_each_rest_until_nobody_seems_to_be_there_and_a_touch_begins_anew()
    {
        var (times, isBusy) = (0, true);
        new Node("Rest", new RestWatch { Seconds = 2, Most = 2, Rested = () => times++, IsBusy = () => isBusy }).SetParent(null);
        _game.Run(5);
        Assert.Equal(0, times);

        isBusy = false;
        _game.Run(1.5);
        _game.Click(new Vector2(10, 10));
        _game.Run(1.5);
        Assert.Equal(0, times);
        _game.Run(10);
        Assert.Equal(2, times);

        _game.Click(new Vector2(10, 10));
        _game.Run(2.5);
        Assert.Equal(3, times);
    }
}
