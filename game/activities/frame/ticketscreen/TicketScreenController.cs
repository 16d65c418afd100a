using System.Globalization;
using App.Activities.Frame.TicketScreen;
using App.Audio;
using Kivo.Analytics;
using Kivo.Rules;
using Zerin.Engine;

namespace App.TicketScreen.Scripts;

/// <summary>The last screen of an activity: how many tickets it has earned. Goes on by a tap, or by itself after a while.</summary>
public sealed class TicketScreenController : Component
{
    private const int SparkleMilliseconds = 4000;

    private Action? _continue;
    private AssetHandle<AudioClip> _fanfare;
    private AssetHandle<AudioClip> _sparkle;

    /// <summary>Raised when the screen is shown.</summary>
    public event Action<TicketInformation>? Shown;

    public required IAudioPlayer AudioPlayer { get; init; }

    /// <summary>Null in a sample, where nothing was earned.</summary>
    public required AnalyticService? AnalyticService { get; init; }

    public required Label EarnedTickets { get; init; }

    public required Button ScreenButton { get; init; }

    public required TicketFan Tickets { get; init; }

    public AssetReference TicketScreenSfx { get; init; } = OwnMedia.TicketFanfare;

    public AssetReference SparklingSfx { get; init; } = OwnMedia.Sparkle;

    /// <summary>Ends when the screen has waited long enough, whether or not the child tapped before.</summary>
    /// <param name="onScreenClick">Called once, by the first tap or at the end.</param>
    public async Task ShowFullLayout(Action onScreenClick, TicketInformation ticketInformation)
    {
        _continue = onScreenClick;
        EarnedTickets.Text = ticketInformation.CurrencyAmount.ToString(CultureInfo.InvariantCulture);
        Node.Active = true;
        Loop.Forget(Tickets.Open(ticketInformation.CurrencyAmount, Token));
        Shown?.Invoke(ticketInformation);

        var fanfare = await _fanfare;
        AudioPlayer.PlaySFX(fanfare);
        await Loop.Seconds(fanfare?.Length ?? 0, Token);
        AudioPlayer.PlaySFX(await _sparkle, loop: true);
        await Loop.Delay(SparkleMilliseconds, Token);
        Continue();
    }

    protected override void OnCreate()
    {
        _fanfare = Assets.Load<AudioClip>(TicketScreenSfx);
        _sparkle = Assets.Load<AudioClip>(SparklingSfx);
        ScreenButton.Clicked += Continue;
        Shown += LogTickets;
        Node.Active = false;
    }

    protected override void OnDestroy()
    {
        Shown -= LogTickets;
        ScreenButton.Clicked -= Continue;
        AudioPlayer.StopSFX(_sparkle.Result);
        _fanfare.Release();
        _sparkle.Release();
    }

    private void LogTickets(TicketInformation tickets)
    {
        if (AnalyticService is { } analytics)
        {
            tickets.Log(analytics);
        }
    }

    private void Continue()
    {
        var next = _continue;
        _continue = null;
        next?.Invoke();
    }
}
