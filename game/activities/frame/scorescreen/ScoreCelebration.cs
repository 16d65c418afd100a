using App.Activities.Frame.Celebration;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Frame.ScoreScreen;

/// <summary>
/// What happens on the score screen, in its order: the panel, the stars, the joy about them, and last the buttons.
/// </summary>
public sealed class ScoreCelebration : Component
{
    private const string Idle = "13_Idle_Breathing";
    private const string Wave = "WavingHello";
    private const string Dance = "01_Happy_Dance";
    private const int PanelMilliseconds = 350;
    private const int JoyMilliseconds = 300;

    private const string Cheer = OwnEffects.Cheer;

    private static readonly string[] Praises = [OwnMedia.GreatJob, OwnMedia.YouDidIt, OwnMedia.Wonderful, OwnMedia.WellDone];

    private CancellationTokenSource? _run;

    public required UiNode Board { get; init; }

    public required StarParade Stars { get; init; }

    public required UiNode Hero { get; init; }

    /// <summary>Reads what the voice says.</summary>
    public required Text Praise { get; init; }

    public required RoundButton Checkmark { get; init; }

    public required RoundButton Replay { get; init; }

    public void Begin(int stars, bool canReplay)
    {
        Stop();
        _run = CancellationTokenSource.CreateLinkedTokenSource(Token);
        Loop.Forget(Celebrate(stars, canReplay, _run.Token));
    }

    /// <summary>Shows how it ended, for a child that has seen it already.</summary>
    public void ShowEnd(int stars, bool canReplay)
    {
        Stop();
        Stars.Show(stars);
        (Replay.Active, Checkmark.Active) = (canReplay, true);
        Act(Idle);
    }

    protected override void OnCreate()
    {
        UiSounds.Prepare(Cheer);
        StarParade.PrepareSounds();
    }

    protected override void OnDisable() => Stop();

    private async Task Celebrate(int stars, bool canReplay, CancellationToken ct)
    {
        (Checkmark.Active, Replay.Active) = (false, false);
        Stars.Show(0);
        Board.PopIn();
        Act(Idle);
        var voice = stars > 0 ? Variety.OneOf(Praises)! : OwnMedia.Almost; // There are four.
        Praise.Key = voice.Replace("voice_", "praise_", StringComparison.Ordinal);
        await Loop.Delay(PanelMilliseconds, ct);
        await WinPost.Current.WaitForDisk(ct);
        await Stars.Land(stars, ct);
        Act(stars > 1 ? Dance : Wave);
        if (stars > 0)
        {
            UiSounds.Play(Cheer);
            Node.Children.Add(Confetti.Rain());
        }

        if (Assets.Exists(voice))
        {
            // A child that goes on at once hears it to the end all the same.
            Loop.Forget(Narrator.Say(voice, Speakers.Kivo, Application.RunToken));
        }

        await Loop.Delay(JoyMilliseconds, ct);

        (Replay.Active, Checkmark.Active) = (canReplay, true);
        Replay.PopIn();
        Checkmark.PopIn(Motion.BetweenPopIns);
    }

    private void Act(string animation) => Hero.Get<Skeleton>()?.MakeCurrent(animation);

    private void Stop()
    {
        _run?.Cancel();
        _run?.Dispose();
        _run = null;
    }
}
