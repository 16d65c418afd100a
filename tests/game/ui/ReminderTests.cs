using System.Numerics;
using App.UI.Audio;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class ReminderTests : IDisposable
{
    private readonly SampleStage _game = new();
    private readonly List<double> _told = [];

    public ReminderTests() => new Node("Task", new Reminder { Seconds = 2, Say = () => _told.Add(Time.Now) }).SetParent(null);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_taps_beside_it_is_told_again_and_again_but_not_scolded_and_an_empty_chair_is_left_in_peace()
    {
        Tap(seconds: 55);
        Assert.Equal([2, 2, 4, 6, 8, 10, 12], _told.Zip(_told.Skip(1), static (one, next) => Math.Round(next - one)));

        _game.Run(seconds: 200);
        Assert.Equal(8 + 3, _told.Count);

        Tap(seconds: 3);
        Assert.Equal(8 + 3 + 1, _told.Count); // Somebody has come back, and doesn't wait as long as whoever went.
    }

    /// <summary>A tap on a thing that is to be carried doesn't show that the child knows how it goes, nor does a hand that lies there.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(200, 0)]
    public void Only_who_draws_or_carries_needs_not_be_told(float way, int times)
    {
        new Node("Brush", new Brush()).SetParent(null);
        _game.Press(new Vector2(500, 500));
        for (var step = 0; step < 150; step++)
        {
            _game.Move(new Vector2(500 + (way * step / 150), 500));
        }

        Assert.Equal(times, _told.Count);
    }

    private void Tap(int seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end;)
        {
            _game.Click(new Vector2(10, 10));
            _game.Run(seconds: 0.9);
        }
    }

    private sealed class Brush : Component
    {
        protected override void OnUpdate()
        {
            if (Pointer.IsHeld)
            {
                Pointer.Keep();
            }
        }
    }
}
