using App.Activities.Frame;
using App.Activities.Speaking;
using App.Activities.Speaking.Production;
using App.Activities.Speaking.Recording;
using App.SpeechActivities.Scripts.ScoreScreen;
using App.SpeechActivities.SpeechRecognition;
using App.SpeechProduction.Scripts.Core;
using App.SpeechProduction.Scripts.Game;
using App.UI.Audio;
using App.UI.Kit;
using Google.Protobuf.Collections;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SpeechProduction.Kivo.Scripts;

/// <summary>
/// A show: the host asks about a picture, and the child answers into the microphone, in a word or in a sentence. Who doesn't
/// know hears the answer and tries again.
/// </summary>
internal sealed class SpeechProductionActivity : SpeechGame
{
    private const string YourTurnLine = OwnMedia.YourTurn;
    private const string TapLine = OwnMedia.TapToSpeak;
    private const string NeedLine = OwnMedia.NeedMicrophone;
    private const string OffLine = OwnMedia.MicrophoneOff;
    private const string TogetherLine = OwnMedia.SpeakWithMe;
    private const string Right = OwnEffects.SecondStar;
    private const float RoundStartLightCycle = 1;
    private const float LastLightsSeconds = 2;
    private const double SecondsToBreathe = 1.1;
    private const float Pause = 0.5f;

    private LpSpeechProduction.GameHost _host = new();
    private SpeechProductionDataModel? _model;

    public required SpeechProductionStage Stage { get; init; }

    public required Image Background { get; init; }

    protected override GameResult? Result => _model is { IsGameCompleted: true } model ? new(model.Stars, model.Score) : null;

    protected override (float Earned, float Possible)? Rating => _model is { } model ? (model.RoundSimilarityResults.Sum(), model.Rounds.Count) : null;

    private SpeechProductionDataModel Model => _model!; // There before the first question.

    private RepeatedField<string> Answers => Model.Round.CorrectWord.CorrectResponses;

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpSpeechProduction.GetSpeechProductionContentResponse>(ct);
        var rounds = content.Game.Rounds;
        _host = content.Environment.Host;
        UiSounds.Prepare(Right);
        var microphone = FindMicrophone(ct);
        var figure = _host.Animations;
        var lines = _host.Reactions.Correct.Concat(_host.Reactions.Incorrect).Concat(_host.Reactions.TryAgain).Append(_host.Welcome ?? new());
        await Task.WhenAll(
            microphone,
            Media.NeedAll<Sprite>(rounds.Select(static round => round.CorrectWord.Image).Append(content.Environment.Background), ct),
            Media.LoadAll<AudioClip>(
                rounds.SelectMany(static round => new[] { round.Prompt.Audio, round.CorrectWord.Audio })
                    .Concat(lines.Select(static line => line.Audio))
                    .Concat([YourTurnLine, TapLine, NeedLine, OffLine]).Distinct(),
                ct),
            Media.LoadAll<TextAsset>([figure.Atlas, figure.Skeleton], ct),
            Media.Load<Texture>(figure.Texture, ct));
        _model = new SpeechProductionDataModel(rounds, Content.Scoring.StarsEarned, HasMic);
        Background.Sprite = Media.Get<Sprite>(content.Environment.Background);
        Stage.Host.Setup(BuildFigure(figure));
        Stage.LayShelf(rounds.Count);
        await Reveal(ct);
        Run(BeginSession);
        var whyUnheard = await microphone;
        Run(stop => Play(whyUnheard, stop));
    }

    protected override void ForgetMicrophone() => Model.UpdateHasMic(false);

    private async Task Play(string? whyUnheard, CancellationToken ct)
    {
        if (whyUnheard is not null)
        {
            await ExplainMissingMicrophone(whyUnheard, NeedLine, ct);
        }

        await Stage.Curtain.StartOpeningAnimation(ct);
        await Act(_host.Welcome ?? new(), ct);
        for (var round = 0; round < Model.Rounds.Count; round++)
        {
            await PlayRound(round, ct);
        }

        var score = new SpeechActivitiesScoreDataModel(new()
        {
            Stars = Stars,
            Words = [.. Model.Rounds.Select(static round => round.Prompt.Text)],
            WordImages = [.. Model.Rounds.Select(PictureOf)],
            WordAudios = [.. Model.Rounds.Select(round => Media.Get<AudioClip>(round.CorrectWord.Audio))],
            RoundResults = [.. Model.RoundResults],
            PlayerRecordings = [.. Model.PlayerRecordings.Select(static recording => recording?.Clip)],
            HasMic = Model.HasMic,
        });
        var screen = new SpeechActivitiesScoreScreen(score);
        screen.SetParent(null);
        for (var isFirstTime = true; await screen.Ask(isFirstTime, ct) is { } round; isFirstTime = false)
        {
            await PlayRound(round, ct);
            score.UpdateRound(round, Model.RoundResults[round], Model.PlayerRecordings[round]?.Clip);
            score.UpdateStars(Stars);
        }

        await EndSession(ct);
        screen.Active = false;
        await ShowTickets(ct);
        await Leave();
    }

    private async Task PlayRound(int round, CancellationToken ct)
    {
        Model.UpdateCurrentRound(round);
        var tries = Model.IsGameCompleted ? 1 : MostTries;
        for (var attempt = 0; attempt < tries; attempt++)
        {
            Events.PresentQuestionProcess($"{Content.ActivityId}-{round}-0", Launch.CurrentActivityType, Model.Round.Prompt.Audio, round, phase: 0, questionPresentedId: attempt, []);
            Stage.Board.SetQuestionSprite(PictureOf(Model.Round), round);
            await Stage.Board.Lights.RoundStart(RoundStartLightCycle, ct);
            await Act(Model.Round.Prompt, ct);
            Stage.Board.Lights.ClearBulbs();
            var isNew = round == 0 && attempt == 0 && !Model.IsGameCompleted;
            if (isNew)
            {
                await Say(YourTurnLine, Speakers.Quizmaster, ct);
            }

            // Who has just been told the answer says it at once. Who needs longer finds the microphone waiting.
            var (isSkipped, recording) = attempt > 0 ? await ListenAtOnce(ct) : default;
            var isToTap = attempt == 0 || recording is { IsHeard: false };
            if (isSkipped || (isToTap && !await WaitForMicrophone(isNew, canSkip: attempt > 0, ct)))
            {
                Stage.Microphone.Active = false;
                TellSkip();
                EndRound();
                break;
            }

            if (isToTap)
            {
                recording = await Listen(SecondsToBreathe, Stage.Microphone, Answers, OffLine, ct);
            }

            if (await TryAnswer(recording, isLast: attempt == tries - 1, ct))
            {
                break;
            }
        }

        Stage.PutOnShelf(round, PictureOf(Model.Round), Model.RoundResults[round]);
        await Loop.Seconds(Pause, ct);
    }

    /// <summary>
    /// The child thinks as long as it likes, and may hear the question again. Whoever is here for the first time, or rests, is
    /// shown what to tap.
    /// </summary>
    /// <returns>False when it wants to go on without an answer.</returns>
    private async Task<bool> WaitForMicrophone(bool isNew, bool canSkip, CancellationToken ct)
    {
        Stage.Microphone.State = MicrophoneState.Idle;
        Stage.Microphone.Active = true;
        Stage.Microphone.PopIn();
        using var asking = CancellationTokenSource.CreateLinkedTokenSource(ct);
        if (isNew)
        {
            Loop.Forget(PointAtMicrophone(asking.Token));
        }

        while (true)
        {
            var wish = await Stage.NextWish(canSkip, ct);
            if (wish is Wish.Hear or Wish.Help)
            {
                if (!Narrator.IsSpeaking)
                {
                    Loop.Forget(AskAgain(wish == Wish.Help, asking.Token));
                }

                continue;
            }

            // The host must not be heard in the child's recording.
            await asking.CancelAsync();
            Stage.Hand.Active = false;
            Stage.Microphone.Active = wish == Wish.Speak;
            return wish == Wish.Speak;
        }
    }

    private async Task AskAgain(bool needsHelp, CancellationToken ct)
    {
        await Act(Model.Round.Prompt, ct);
        if (needsHelp)
        {
            await PointAtMicrophone(ct);
        }
    }

    private Task PointAtMicrophone(CancellationToken ct)
    {
        Stage.Hand.Active = true;
        return Say(TapLine, Speakers.Quizmaster, ct);
    }

    private async Task<(bool IsSkipped, VoiceRecording? Recording)> ListenAtOnce(CancellationToken ct)
    {
        await Act(Variety.OneOf(_host.Reactions.TryAgain) ?? new(), ct);
        Stage.Microphone.Active = true;
        Stage.Microphone.PopIn();
        VoiceRecording? recording = null;
        var isSkipped = await IsSkipped(
            Stage.SkipButton, isOffered: true, async stop => recording = await Listen(SecondsToBreathe, Stage.Microphone, Answers, OffLine, stop), ct);
        return (isSkipped, recording);
    }

    /// <returns>Whether the round is over.</returns>
    private async Task<bool> TryAnswer(VoiceRecording? recording, bool isLast, CancellationToken ct)
    {
        var scores = CountAnswer(recording);
        var grade = scores.AccuracyScore;
        if (grade >= RightGrade || isLast)
        {
            EndRound();
        }

        Stage.Microphone.Active = false;
        Stage.Board.Grade(grade);
        if (grade >= RightGrade)
        {
            UiSounds.Play(Right);
            await Task.WhenAll(React(_host.Reactions.Correct, Stage.Board.Lights.CorrectAnswer, ct), Stage.TossOntoHat(PictureOf(Model.Round), ct));
            if (!scores.IsGraded)
            {
                // Every answer is right then. With the word a child finds out by itself what it was.
                await Say(Model.Round.CorrectWord.Audio, Speakers.Narrator, ct);
            }

            return true;
        }

        UiSounds.Play(UiSounds.Wrong);
        if (recording is not { IsHeard: false })
        {
            await React(_host.Reactions.Incorrect, (seconds, stop) => Stage.Board.Lights.IncorrectAnswer(isOrange: grade > 0, isLast ? LastLightsSeconds : seconds, stop), ct);
        }
        else if (!isLast)
        {
            await AskToSpeakUp(ct);
        }

        await Loop.Seconds(Pause, ct);
        if (isLast)
        {
            await SayTogether(TogetherLine, Model.Round.CorrectWord.Audio, Speakers.Quizmaster, ct);
            await EndTries(ct);
            return true;
        }

        await Say(Model.Round.CorrectWord.Audio, Speakers.Narrator, ct);
        await Loop.Seconds(Pause, ct);
        return false;
    }

    /// <summary>Whom no microphone has heard is right.</summary>
    private SpeechScores CountAnswer(VoiceRecording? recording)
    {
        var scores = recording?.Scores ?? FullMarks;
        Model.UpdateRoundResult(Model.CurrentRound, scores.AccuracyScore, scores.Similarity);
        if (recording is not null)
        {
            Model.UpdatePlayerRecordings(Model.CurrentRound, recording);
            TellAnswer(recording, Answers[0]);
        }

        return scores;
    }

    private async Task React(IReadOnlyList<LpActivityV2.Word> reactions, Func<float, CancellationToken, Task> light, CancellationToken ct)
    {
        var reaction = Variety.OneOf(reactions) ?? new();
        Loop.Forget(light(Media.Get<AudioClip>(reaction.Audio)?.Length ?? 0, ct));
        await Act(reaction, ct);
    }

    /// <summary>Gesture and line begin together. What comes next waits for the line.</summary>
    private Task Act(LpActivityV2.Word line, CancellationToken ct)
    {
        Stage.Host.Act(line.Animation);
        return Say(line.Audio, Speakers.Quizmaster, ct);
    }

    private SkeletonData BuildFigure(LpSpeechProduction.HostAnimations figure)
    {
        var textures = new Dictionary<string, Texture>();
        if (Media.Get<Texture>(figure.Texture) is { } texture)
        {
            textures[figure.Texture] = texture;
        }

        return SkeletonData.Build("GameHost", TextOf(figure.Atlas), textures, TextOf(figure.Skeleton));
    }

    private string TextOf(string address) =>
        Media.Get<TextAsset>(address)?.Text ?? throw new InvalidOperationException($"'{address}' is missing; there is no show without its host.");

    private Sprite? PictureOf(LpSpeechProduction.SpeechProductionRound round) => Media.Get<Sprite>(round.CorrectWord.Image);

    /// <summary>With its answer, before the applause.</summary>
    private void EndRound() => Model.UpdateIsGameCompleted(Model.IsGameCompleted || Model.CurrentRound == Model.Rounds.Count - 1);
}
