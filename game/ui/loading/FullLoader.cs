using App.Loading;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Brings a picture over the whole screen, and takes it away. The call that comes last wins.</summary>
public abstract class FullLoader : Component, IFullLoader
{
    private const float FadeSeconds = 0.2f;
    private const float PatienceSeconds = 1.2f;

    private bool _fullyDisplayed;
    private int _turn;

    /// <summary>Holds everything that is seen.</summary>
    public required CanvasGroup Layout { get; init; }

    /// <summary>Joins a child that has to wait longer. Who just passes sees nothing of it.</summary>
    public CanvasGroup? Company { get; init; }

    /// <summary>Seconds to come, and to go.</summary>
    protected virtual float TweenTime => FadeSeconds;

    bool IFullLoader.IsActive => Layout.Node.Active && _fullyDisplayed;

    public async Task Show()
    {
        var turn = ++_turn;
        Layout.Node.Active = true;
        Come();
        await Loop.Seconds(TweenTime, Token);
        _fullyDisplayed |= turn == _turn;
        Loop.Forget(BringCompany(turn));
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
        Company?.FadeTo(0, FadeSeconds);
        Go();
        await Loop.Seconds(TweenTime, Token);
        if (turn == _turn)
        {
            Layout.Node.Active = false;
        }
    }

    protected override void OnCreate()
    {
        Layout.Alpha = 0;
        Layout.Node.Active = false;
        Company?.Alpha = 0;
    }

    protected virtual void Come() => Layout.FadeTo(1, TweenTime);

    protected virtual void Go() => Layout.FadeTo(0, TweenTime);

    private async Task BringCompany(int turn)
    {
        await Loop.Seconds(PatienceSeconds, Token);
        if (turn == _turn)
        {
            Company?.FadeTo(1, FadeSeconds);
        }
    }
}
