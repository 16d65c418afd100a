using App.Activities.Understanding;
using App.ScoreScreen.Scripts;
using App.UI.Audio;
using Kivo.Rules;
using Zerin.Engine;

namespace App.ListenForMeaning.Scripts;

/// <summary>Friends talk to each other in a film, and the picture that answers a question about it is tapped.</summary>
internal sealed class ListenForMeaningGame : MeaningGame
{
    protected override int MostReminders => 1;

    protected override string Music => OwnMedia.Sparkle;

    protected override async Task<MeaningContent> RequestMeaning(CancellationToken ct)
    {
        var content = await RequestContent<LpListenForMeaning.GetListenForMeaningContentResponse>(ct);
        var (environment, host) = (content.Environment ?? new(), content.Environment?.Host ?? new());
        return new([.. content.Game.Rounds.Select(round => new MeaningRound(
            round.Prompt, round.CorrectWord, round.IncorrectWords, host.InactivityAudio, host.SecondsBeforeInactivityAudio))])
        {
            Background = environment.Background,
            Instructions = host.QuestionInstructionsAudio,
            Praises = host.Reactions?.Correct?.Audios ?? [],
            Consolations = host.Reactions?.Incorrect?.Audios ?? [],
            Celebrations = host.Reactions?.Correct?.Videos ?? [],
        };
    }

    protected override async Task Prompt(MeaningRound round, CancellationToken ct)
    {
        Stage.Host.Animation = "eat";
        await PlayFilm(round.Prompt.Video, ct);
        Stage.Host.Animation = "idle";
    }

    protected override async Task PresentOptions(MeaningRound round, CancellationToken ct)
    {
        await Say(round.Prompt.Audio, Speakers.Narrator, ct);
        await Stage.TurnCardsUp(ct);
        Loop.Forget(Say(round.Prompt.Audio, Speakers.Narrator, ct)); // Nobody has to hear it to its end.
    }

    protected override async Task<bool> ShowScore(ScoreScreenController screen, CancellationToken ct)
    {
        var again = new TaskCompletionSource<bool>();
        screen.ShowReplayButton(() => again.TrySetResult(true));
        await screen.ShowStarLayout(() => again.TrySetResult(false), Stars).WaitAsync(ct);
        if (!await again.Task.WaitAsync(ct))
        {
            return false;
        }

        Model.Restart();
        return true;
    }
}
