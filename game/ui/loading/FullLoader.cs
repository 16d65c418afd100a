using Zerin.Engine;

namespace App.Loading;

/// <summary>Fades a picture over the whole screen in and out. The call that comes last wins.</summary>
public abstract class FullLoader : Component, IFullLoader
{
    private const float TweenTime = 0.2f;
    private const int TweenTimeMs = 200;

    private bool _fullyDisplayed;
    private int _turn;

    /// <summary>Holds everything that is seen.</summary>
    public required CanvasGroup Layout { get; init; }

    bool IFullLoader.IsActive => Layout.Node.Active && _fullyDisplayed;

    public async Task Show()
    {
        var turn = ++_turn;
        Layout.Node.Active = true;
        Layout.FadeTo(1, TweenTime);
        await Loop.Delay(TweenTimeMs, Token);
        _fullyDisplayed |= turn == _turn;
    }

    public async Task Hide(MinimumTimePassedDelegate hasEnoughTimePassed)
    {
        var turn = ++_turn;
        await Loop.Until(() => hasEnoughTimePassed() || turn != _turn, Token);
        if (turn != _turn)
        {
            return;
        }

        _fullyDisplayed = false;
        Layout.FadeTo(0, TweenTime);
        await Loop.Delay(TweenTimeMs, Token);
        if (turn == _turn)
        {
            Layout.Node.Active = false;
        }
    }

    protected override void OnCreate()
    {
        Layout.Alpha = 0;
        Layout.Node.Active = false;
    }
}
