using App.Activities.Understanding;
using App.ScoreScreen.Scripts;
using App.UI.Audio;
using App.Understanding;
using Kivo.Rules;
using Zerin.Engine;

namespace App.ReadForMeaning.Scripts;

/// <summary>Words are read, and the picture that they mean is tapped. Each round can be played again from the score screen.</summary>
internal sealed class ReadForMeaningGame : MeaningGame
{
    private const float PauseBeforeReading = 0.5f;
    private const float PauseAfterReading = 0.4f;

    protected override int MostReminders => 3;

    protected override string Music => OwnMedia.ReadingMusic;

    protected override async Task<MeaningContent> RequestMeaning(CancellationToken ct)
    {
        var content = await RequestContent<LpReadForMeaning.GetReadForMeaningContentResponse>(ct);
        var (environment, host) = (content.Environment ?? new(), content.Environment?.Host ?? new());
        return new([.. content.Game.Rounds.Select(static round => new MeaningRound(
            round.Prompt, round.CorrectWord, round.IncorrectWords, round.InactivityAudio, round.SecondsBeforeInactivityAudio))])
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
        TellQuestion(round);
        if (round.Prompt.Image.Length > 0)
        {
            Stage.Board.ShowImage(PictureOf(round.Prompt.Image));
        }
        else
        {
            Stage.Board.ShowText(round.Prompt.Text);
        }

        await Loop.Seconds(PauseBeforeReading, ct);
        await Read(round, ct);
        await Loop.Seconds(PauseAfterReading, ct);
    }

    protected override async Task PresentOptions(MeaningRound round, CancellationToken ct)
    {
        await Stage.TurnCardsUp(ct);
        Loop.Forget(Read(round, ct)); // Nobody has to hear it to its end.
    }

    protected override void OnAnswered(RoundAnswer answer)
    {
        Session.SendRecordWordRequest(answer.Correct, Model.Round.Right.Image);
        Events.LogQuestionAnswer(ratingPossible: 1, ratingEarned: answer.Correct ? 1 : 0, answer.Image, answer.Correct);
    }

    protected override async Task<bool> ShowScore(ScoreScreenController screen, CancellationToken ct)
    {
        var choice = new TaskCompletionSource<int?>();
        await screen.ShowFullLayout(
            [.. Model.Rounds.Select(round => PictureOf(round.Right.Image))], Model.CorrectStatuses,
            picture => choice.TrySetResult(picture), () => choice.TrySetResult(null), Stars).WaitAsync(ct);
        if (await choice.Task.WaitAsync(ct) is not { } round)
        {
            return false;
        }

        Model.ReplayRound(round);
        return true;
    }

    private Task Read(MeaningRound round, CancellationToken ct) => VoiceOf(round.Prompt.Audio) switch
    {
        null => Task.CompletedTask,
        var voice when round.Prompt.Image.Length > 0 => Narrator.Say(voice, ct),
        var voice => Stage.Board.Text.Read(voice, ct),
    };

    private void TellQuestion(MeaningRound round)
    {
        // A round that is played again asks its own question once more, whatever came after it.
        Events.SetQuestionInfo(
            $"{Content.ActivityId}-{Model.CurrentRound}-0", Content.ActivityType, round.Right.Image, Model.CurrentRound, phase: 0,
            Model.WrongAnswers, [.. round.Wrong.Select(static word => word.Image)]);
        Events.QuestionRepeatProcess(Model.WrongAnswers);
    }
}
