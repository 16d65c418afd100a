using App.ScoreScreen.Scripts;
using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using App.WordGames;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.WordGames;

/// <summary>What the fast games have in common: something is heard until it is caught, over quick music, in several rounds.</summary>
internal abstract class WordGame : Activity
{
    private const string Music = OwnMedia.ChaseMusic;
    private const string NextRoundSound = OwnEffects.NextRound;
    private const float FadeSeconds = 1;

    private Reminder? _reminder;

    /// <summary>There is something to catch at this moment.</summary>
    public abstract bool IsOpen { get; }

    /// <summary>Pictures and voices of the game.</summary>
    protected LoadedAssets Media { get; } = new();

    protected override bool RemindsByItself => true;

    /// <summary>Address of what the child hears now.</summary>
    protected abstract string WantedVoice { get; }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Media.Release();
    }

    /// <param name="pictures">Addresses; the same may be there several times. Nobody can play without them.</param>
    /// <param name="voices">The same. Empty ones are left out.</param>
    /// <param name="effects">Those that must not come late.</param>
    /// <param name="ct">Ends with the game.</param>
    protected Task LoadMedia(IEnumerable<string> pictures, IEnumerable<string> voices, IEnumerable<string> effects, CancellationToken ct)
    {
        foreach (var effect in effects.Append(NextRoundSound))
        {
            UiSounds.Prepare(effect);
        }

        return Task.WhenAll(Media.NeedAll<Sprite>(pictures, ct), Media.LoadAll<AudioClip>(voices.Append(Music).Distinct(), ct));
    }

    /// <summary>A tap on the host says again what is wanted, and so does a while of rest.</summary>
    protected void AskAgainAfter(float seconds, GameHost host)
    {
        host.Tapped += AskAgain;
        _reminder = Node.Add(new Reminder { Seconds = seconds, Say = AskAgain, IsBusy = () => !IsOpen });
    }

    /// <summary>Without a session on the server a child can play all the same; the end makes up for it.</summary>
    protected void Begin(UiNode rounds, CancellationToken ct)
    {
        Loop.Forget(BeginSession(ct));
        Audio.PlayBGM(Media.Get<AudioClip>(Music), loop: true);
        RoundIndicator.Show(rounds, 0);
    }

    /// <summary>Also after each that was caught: whoever gets on needn't be reminded.</summary>
    protected Task SayWanted(CancellationToken ct)
    {
        _reminder?.Restart();
        return Say(WantedVoice, ct);
    }

    /// <summary>Ends with the line, and at once where there is none.</summary>
    protected Task Say(string line, CancellationToken ct) => Media.Get<AudioClip>(line) is { } clip ? Narrator.Say(clip, ct) : Task.CompletedTask;

    protected void TellOfQuestion(int round, int phase, string right, IEnumerable<LpActivityV2.Word> wrong) => Events.PresentQuestionProcess(
        $"{Content.ActivityId}-{round}-{phase}", ReportedType, right, round, phase, 0, [.. wrong.Select(static word => word.Image)]);

    protected static void OpenRound(UiNode rounds, int round)
    {
        UiSounds.Play(NextRoundSound);
        RoundIndicator.Show(rounds, round);
    }

    /// <summary>From the checkmark on.</summary>
    protected async Task Finish(ScoreScreenController screen, CancellationToken ct)
    {
        await EndSession(ct);
        screen.HideLayouts();
        Audio.FadeOutBgm(FadeSeconds);
        await ShowTickets(ct);
        await Leave();
    }

    private void AskAgain()
    {
        if (IsOpen)
        {
            Loop.Forget(Say(WantedVoice, Token));
        }
    }
}
