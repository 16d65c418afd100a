using App.Activities.Frame;
using App.Activities.Speaking;
using App.Activities.Speaking.Practice;
using App.Activities.Speaking.Recording;
using App.SpeakingPractice.Scripts.Core;
using App.SpeechActivities.Scripts.ScoreScreen;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SpeakingPractice.Scripts.Kivo;

/// <summary>
/// A word is heard, the child says it, and a friend says it again with the child's own voice: Pip higher, as she is so small. What was something else
/// can be tried again.
/// </summary>
internal sealed class SpeakingPracticeGame : SpeechGame
{
    private const string NowYouLine = OwnMedia.NowYou;
    private const string Right = OwnEffects.SecondStar;
    private const double SecondsToBreathe = 0.75;
    private const float PauseBetweenWords = 0.5f;
    private const float HeightOfPip = 1.4f;
    private const float HeightOfOthers = 1.15f;

    private LpSpeechRec.GetSpeechRecContentResponse _content = new();
    private SpeakingPracticeModel? _model;
    private VoiceRecording?[] _recordings = [];

    public required SpeakingPracticeStage Stage { get; init; }

    public required Image Background { get; init; }

    protected override GameResult? Result => _model is { GameCompleted: true } model ? new(model.StarsEarned, model.Score) : null;

    protected override (float Earned, float Possible)? Rating => _model is { } model ? (model.SimilarityScores.Sum(), model.Words.Count) : null;

    private SpeakingPracticeModel Model => _model!; // There before the first word.

    private string Host => Stage.Host.Who;

    private LpSpeechRec.GameHostAudio Lines => _content.Environment.Host.Audio;

    /// <summary>One for each word, or one for all of them.</summary>
    private IReadOnlyList<LpSpeechRec.GameHostAudioReactions> ReactionSets => _content.Game.Reactions is { Count: > 0 } sets ? sets : [Lines.Reactions];

    /// <summary>The set of this word; later ones share the last.</summary>
    private LpSpeechRec.GameHostAudioReactions Reactions => ReactionSets[Math.Min(Model.WordIndex, ReactionSets.Count - 1)];

    protected override async Task Open(CancellationToken ct)
    {
        _content = await RequestContent<LpSpeechRec.GetSpeechRecContentResponse>(ct);
        var words = _content.Game.Words;
        UiSounds.Prepare(Right);
        Stage.Invite(Speakers.Of(ReactionSets[0].Great, Speakers.Pip));
        var microphone = FindMicrophone(ct);
        await Task.WhenAll(
            microphone,
            Media.NeedAll<Sprite>(words.Select(static word => word.Image).Append(_content.Environment.Background), ct),
            Media.LoadAll<AudioClip>(
                words.Select(static word => word.Audio)
                    .Concat(ReactionSets.SelectMany(static set => set.Great.Concat(set.Good).Concat(set.Incorrect)))
                    .Concat([Lines.Intro, Lines.Microphone.AskParent, Lines.Microphone.Disabled, NowYouLine]).Distinct(),
                ct));
        _model = new SpeakingPracticeModel(words, Content.Scoring.StarsEarned, HasMic);
        _recordings = new VoiceRecording?[words.Count];
        Background.Sprite = Media.Get<Sprite>(_content.Environment.Background);
        Stage.SetupBottomCardRow([.. words.Select(PictureOf)]);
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
            await ExplainMissingMicrophone(whyUnheard, Lines.Microphone.AskParent, ct);
        }

        Stage.Host.Play("wave");
        await Say(Lines.Intro, Speakers.Narrator, ct);
        for (var word = 0; word < Model.Words.Count; word++)
        {
            await PlayWord(word, ct);
        }

        Stage.HideCard();
        var score = new SpeechActivitiesScoreDataModel(new()
        {
            Stars = Stars,
            Words = [.. Model.Words.Select(static word => word.Text)],
            WordImages = [.. Model.Words.Select(PictureOf)],
            WordAudios = [.. Model.Words.Select(word => Media.Get<AudioClip>(word.Audio))],
            RoundResults = [.. Model.RoundAnsweredCorrectly],
            PlayerRecordings = [.. _recordings.Select(static recording => recording?.Clip)],
            HasMic = Model.HasMic,
        });
        var screen = new SpeechActivitiesScoreScreen(score);
        screen.SetParent(null);
        for (var isFirstTime = true; await screen.Ask(isFirstTime, ct) is { } word; isFirstTime = false)
        {
            await PlayWord(word, ct);
            Stage.HideCard();
            score.UpdateRound(word, Model.RoundAnsweredCorrectly[word], _recordings[word]?.Clip);
            score.UpdateStars(Stars);
        }

        await EndSession(ct);
        screen.Active = false;
        await ShowTickets(ct);
        await Leave();
    }

    /// <summary>Until it is said nearly right, or three times. At the end each word can be said once more.</summary>
    private async Task PlayWord(int word, CancellationToken ct)
    {
        Model.UpdateWordIndex(word);
        Stage.ShowCard(word, Model.Word.Text, PictureOf(Model.Word));
        var tries = Model.GameCompleted ? 1 : MostTries;
        for (var attempt = 0; attempt < tries; attempt++)
        {
            await SayCurrentWord(attempt, ct);
            if (await RecordUserAudio(attempt, isLast: attempt == tries - 1, ct) > 0)
            {
                break;
            }
        }

        await Loop.Seconds(PauseBetweenWords, ct);
    }

    private async Task SayCurrentWord(int attempt, CancellationToken ct)
    {
        Stage.Host.Play("point");
        await Loop.Seconds(PauseBetweenWords, ct);
        await Say(Model.Word.Audio, Speakers.Narrator, ct);
        if (Model.WordIndex == 0 && attempt == 0 && !Model.GameCompleted)
        {
            await Say(NowYouLine, Speakers.Narrator, ct);
        }

        if (attempt > 0)
        {
            Events.QuestionRepeatProcess(Events.QuestionPresentedId + 1);
        }
        else
        {
            Events.PresentQuestionProcess($"{Content.ActivityId}-{Model.WordIndex}-0", Content.ActivityType, Model.Word.Text, Model.WordIndex, phase: 0, questionPresentedId: 0, []);
        }
    }

    /// <returns>The grade. Whoever goes on without an answer is done with the word.</returns>
    private async Task<int> RecordUserAudio(int attempt, bool isLast, CancellationToken ct)
    {
        Stage.Host.Play("look");
        Stage.Microphone.Active = true;
        Stage.Microphone.PopIn();

        // A child answers at once, so nobody waits before it listens.
        VoiceRecording? recording = null;
        var isSkipped = await IsSkipped(
            Stage.SkipButton, isOffered: attempt > 0,
            async stop => recording = await Listen(SecondsToBreathe, Stage.Microphone, [Model.Word.Text], Lines.Microphone.Disabled, stop), ct);
        Stage.Microphone.Active = false;
        if (isSkipped)
        {
            TellSkip();
            EndWord();
            return RightGrade;
        }

        if (recording is null)
        {
            return await PlayWithoutMicrophone(ct);
        }

        var grade = CountAnswer(recording);
        if (grade > 0 || isLast)
        {
            EndWord();
        }

        await ReplayUserInput(recording, grade, isLast, ct);
        return grade;
    }

    private async Task<int> PlayWithoutMicrophone(CancellationToken ct)
    {
        var grade = Dice.Int(NearlyGrade, RightGrade + 1);
        if (Model.HasMic)
        {
            // It was pulled out or switched off after other words, which is no fault of the child.
            Model.UpdateRoundScore(Model.WordIndex, RightGrade, similarityScore: 1);
        }

        EndWord();
        Stage.Cheer(grade);
        await SayAnyOf(grade == RightGrade ? Reactions.Great : Reactions.Good, Host, ct);
        return grade;
    }

    private int CountAnswer(VoiceRecording recording)
    {
        _recordings[Model.WordIndex] = recording.IsHeard ? recording : _recordings[Model.WordIndex]; // Silence takes no voice's place.
        Model.UpdateRoundScore(Model.WordIndex, recording.Scores.AccuracyScore, recording.Scores.Similarity);
        TellAnswer(recording, Model.Word.Text);
        return recording.Scores.AccuracyScore;
    }

    /// <summary>The child hears itself, and Pip answers. With the last try nobody is left alone.</summary>
    private async Task ReplayUserInput(VoiceRecording recording, int grade, bool isLast, CancellationToken ct)
    {
        if (grade > 0 || recording.IsHeard)
        {
            // Its own voice tells a child more than words when it was something else.
            await (grade > 0 ? Narrator.Say(recording.Higher(Host == Speakers.Pip ? HeightOfPip : HeightOfOthers), Host, ct) : Narrator.Say(recording.Clip, ct));
            UiSounds.Play(grade > 0 ? Right : UiSounds.Wrong);
            Stage.AddSmileyToCard(Model.WordIndex, grade);
            await SayAnyOf(grade switch { 0 => Reactions.Incorrect, 1 => Reactions.Good, _ => Reactions.Great }, Host, ct);
        }
        else if (!isLast)
        {
            await AskToSpeakUp(ct);
        }

        if (grade == 0 && isLast)
        {
            Stage.AddSmileyToCard(Model.WordIndex, grade);
            await SayTogether(Host == Speakers.Pip ? OwnMedia.SpeakTogether : OwnMedia.SpeakWithMe, Model.Word.Audio, Host, ct);
            Stage.Cheer(NearlyGrade);
            await EndTries(ct);
        }
    }

    private Sprite? PictureOf(LpActivityV2.Word word) => Media.Get<Sprite>(word.Image);

    /// <summary>With its answer, before anybody says something to it.</summary>
    private void EndWord()
    {
        if (Model.WordIndex == Model.Words.Count - 1)
        {
            Model.SetGameCompleted();
        }
    }
}
