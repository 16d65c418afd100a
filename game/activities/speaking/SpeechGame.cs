using App.Activities.Speaking.Recording;
using App.Services.Content;
using App.SpeechActivities;
using App.SpeechActivities.SpeechRecognition;
using App.SpeechProduction.Scripts.Game;
using App.UI.Audio;
using App.UI.Kit;
using App.Utilities;
using Google.Protobuf.Collections;
using Kivo.Rules;
using R3;
using Zerin.Engine;

namespace App.Activities.Speaking;

/// <summary>What the games have in common in which a child speaks: the microphone, and the service that listens.</summary>
internal abstract class SpeechGame : Activity
{
    protected const int RightGrade = 2;
    protected const int NearlyGrade = 1;

    /// <summary>A word has so many tries, and then goes on whatever was said.</summary>
    protected const int MostTries = 3;

    // As long as a word and a breath.
    private const float SecondsWithoutMicrophone = 3;

    // Parents may be in another room.
    private const float SecondsBetweenReminders = 10;

    private const int MostGradingMilliseconds = 5000;

    // Mostly it is done at once, and whoever was only thinking aloud goes on.
    private const int GradingMillisecondsUnseen = 300;
    private const float SecondsOfTest = 0.3f;
    private const string CannotListen = "cannot_listen";
    private const string LouderLine = OwnMedia.SpeakLouder;
    private const string AskGrownUpLine = "voice_ask_grown_up";

    // Words are better judged generously, but nobody can have said nothing.
    protected static readonly SpeechScores FullMarks = new(RightGrade, 1) { IsGraded = false };

    private SpeechRecognitionController? _recognition;
    private bool _isAlive;
    private bool _isHeard;

    protected LoadedAssets Media { get; } = new();

    /// <summary>The child can be heard, and somebody can judge it. False also from the moment in which a microphone fell silent.</summary>
    protected bool HasMic { get; private set; }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Media.Release();
    }

    /// <summary>No word was ever heard: the game counts as one without a microphone.</summary>
    protected abstract void ForgetMicrophone();

    /// <summary>Is there a microphone, and a service that understands? Asked early, it is awake when the child speaks.</summary>
    /// <returns>Why the child isn't heard, as the key of a text for parents. Null where it is.</returns>
    protected async Task<string?> FindMicrophone(CancellationToken ct)
    {
        _recognition = new SpeechRecognitionController(new SpeechRecognitionApi(Api, Analytics));
        if (!await new DeviceUtilities().HasMicrophonePermission().LastAsync(ct))
        {
            return "no_microphone";
        }

        var silence = WaveFile.Write(AudioClip.FromSamples("silence", new float[(int)(SecondsOfTest * 16000)], 16000));
        var test = _recognition.CheckAudioResponse(silence, "yes");

        // One that only needs long is there all the same.
        HasMic = !await Loop.WithTimeout(test, MostGradingMilliseconds, ct) || (await test).IsGraded;
        return HasMic ? null : CannotListen;
    }

    /// <summary>Tells the family that a microphone is missing, or off, or what hears it. The game goes on when the child presses the button.</summary>
    /// <param name="why">Key of the text for parents.</param>
    /// <param name="line">Says the same to the child.</param>
    protected async Task ExplainMissingMicrophone(string why, string line, CancellationToken ct)
    {
        var goOn = new RoundButton("Play without", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, -72) }.With(new TapMe());
        var popup = new Popup("No microphone", new(860, 560))
        {
            Panel =
            {
                Children =
                {
                    new PictureBox("Microphone", OwnPictures.Microphone) { Anchors = Anchors.Top, At = new(0, -44), Size = new(210) },
                    new Text("Why", TypeSize.SmallestWord) { Key = why, IsForReading = true, Anchors = Anchors.Top, At = new(0, -274), Size = new(740, 120) },
                    goOn,
                },
            },
        };
        popup.SetParent(null);
        var pressed = new TaskCompletionSource();
        goOn.Clicked += () => pressed.TrySetResult();
        using var told = CancellationTokenSource.CreateLinkedTokenSource(ct);
        if (why != CannotListen) // It asks for a microphone, which would not help otherwise.
        {
            void Tell() => Loop.Forget(Say(line, Speakers.Narrator, told.Token));
            popup.Panel.Add(new Reminder { Seconds = SecondsBetweenReminders, Say = Tell });
            Tell();
        }

        await pressed.Task.WaitAsync(ct);
        await told.CancelAsync();
        await popup.Close(ct);
    }

    /// <summary>Gives the child time to speak, whether it is heard or not.</summary>
    /// <param name="patienceSeconds">How long it may think within its answer.</param>
    /// <param name="answers">All that would be right.</param>
    /// <param name="offLine">Says that the microphone is off.</param>
    /// <returns>Null where there is no microphone, or none any more. The family is told once.</returns>
    protected async Task<VoiceRecording?> Listen(double patienceSeconds, SpeechProductionMicrophone microphone, RepeatedField<string> answers, string offLine, CancellationToken ct)
    {
        var end = Time.Now + SecondsWithoutMicrophone;
        microphone.StartMicAnimation(HasMic ? VoiceRecording.MostSeconds : SecondsWithoutMicrophone);
        var recording = HasMic ? await VoiceRecording.Take(patienceSeconds, said => Grade(said, answers, microphone, ct), microphone.ShowLevel, ct) : null;
        _isAlive |= recording is { IsDead: false };
        _isHeard |= recording is { IsHeard: true };
        var notice = Game.Current.Single<SilenceNotice>();
        notice.IsStillUnheard &= !_isHeard;
        if (recording is not null && _isAlive && !notice.IsStillUnheard)
        {
            return recording;
        }

        await Loop.Seconds(Math.Max(0, end - Time.Now), ct);
        if (HasMic)
        {
            microphone.Active = false;
            await GoOnUnheard("silent_microphone", offLine, ct);
        }

        return null;
    }

    /// <summary>Lets a child go on without an answer while it is listened to.</summary>
    /// <param name="isOffered">The button is there: not before the first try.</param>
    /// <param name="listen">Hears the child.</param>
    /// <returns>Whether the button was pressed.</returns>
    protected async Task<bool> IsSkipped(RoundButton button, bool isOffered, Func<CancellationToken, Task> listen, CancellationToken ct)
    {
        using var skip = CancellationTokenSource.CreateLinkedTokenSource(ct);
        button.Active = HasMic && isOffered;
        button.Clicked += skip.Cancel;
        try
        {
            await listen(skip.Token);
            return false;
        }
        catch (OperationCanceledException) when (!ct.IsCancellationRequested)
        {
            return true;
        }
        finally
        {
            button.Clicked -= skip.Cancel;
            button.Active = false;
        }
    }

    /// <summary>
    /// After the last try of a word. Who has said nothing in all of them may be shy, but an empty socket that hisses sounds the same:
    /// the family is told once, and no child has to try it again with each word.
    /// </summary>
    protected async Task EndTries(CancellationToken ct)
    {
        if (HasMic && !_isHeard)
        {
            Game.Current.Single<SilenceNotice>().IsStillUnheard = true;
            await Media.Load<AudioClip>(AskGrownUpLine, ct);
            await GoOnUnheard("unheard_voice", AskGrownUpLine, ct);
        }
    }

    /// <summary>Reports an answer that was judged, with the recording. The service looks at it and forgets it.</summary>
    protected void TellAnswer(VoiceRecording recording, string word)
    {
        if (recording.Scores is { IsGraded: true } scores)
        {
            var isCorrect = scores.Similarity >= 0.35;
            Events.LogQuestionAnswer(ratingPossible: 1, scores.Similarity, word, isCorrect);
            Session.SendRecordWordRequest(isCorrect, word, WaveFile.Write(recording.Clip));
        }
    }

    protected void TellSkip() => Events.LogQuestionAnswer(ratingPossible: 1, ratingEarned: 0, "skipped", correct: false);

    /// <summary>A loaded line; nothing where it is missing.</summary>
    protected Task Say(string address, string speaker, CancellationToken ct) =>
        Media.Get<AudioClip>(address) is { } clip ? Narrator.Say(clip, speaker, ct) : Task.CompletedTask;

    protected Task SayAnyOf(IReadOnlyList<string> lines, string speaker, CancellationToken ct) =>
        Say(Variety.OneOf(lines) ?? "", speaker, ct);

    /// <summary>After the last try nobody is left alone with a word: a friend and all others say it along with the child.</summary>
    protected async Task SayTogether(string invitation, string answer, string friend, CancellationToken ct)
    {
        var choir = new Choir(friend);
        choir.SetParent(null);
        choir.ComeUp();
        await Narrator.Say(invitation, friend, ct);
        if (Media.Get<AudioClip>(answer) is { } clip)
        {
            await choir.Say(clip, friend, ct);
        }

        Loop.Forget(choir.Leave());
    }

    protected static Task AskToSpeakUp(CancellationToken ct) => Narrator.Say(LouderLine, ct);

    /// <summary>Full marks where nobody could judge in time.</summary>
    private async Task<SpeechScores> Grade(AudioClip said, RepeatedField<string> answers, SpeechProductionMicrophone microphone, CancellationToken ct)
    {
        var recognition = _recognition ?? throw new InvalidOperationException("Nobody has looked for a microphone yet.");
        var recording = WaveFile.Write(said);
        var grading = answers is [var word] ? recognition.CheckAudioResponse(recording, word) : recognition.CheckAudioResponse(recording, answers);
        if (!await Loop.WithTimeout(grading, GradingMillisecondsUnseen, ct))
        {
            microphone.State = MicrophoneState.Analyzing;
        }

        var isInTime = await Loop.WithTimeout(grading, MostGradingMilliseconds, ct);
        var scores = isInTime && await grading is { IsGraded: true } graded ? graded : FullMarks;
        if (microphone.State == MicrophoneState.Analyzing && scores.AccuracyScore == 0)
        {
            microphone.StartMicAnimation(VoiceRecording.SecondsToGoOn); // It isn't too late for the right word.
        }

        return scores;
    }

    /// <param name="why">Key of the text for parents.</param>
    /// <param name="line">Says the same to the child.</param>
    private async Task GoOnUnheard(string why, string line, CancellationToken ct)
    {
        HasMic = false;
        if (!_isHeard)
        {
            ForgetMicrophone();
        }

        var notice = Game.Current.Single<SilenceNotice>();
        if (!notice.IsGiven)
        {
            notice.IsGiven = true;
            await ExplainMissingMicrophone(why, line, ct);
        }
    }

    /// <summary>The family knows already that its microphone is silent: the next games go on without a word of it.</summary>
    private sealed class SilenceNotice
    {
        public bool IsGiven { get; set; }

        /// <summary>Nobody was heard in all tries of a word, nor since. One more try is enough to tell.</summary>
        public bool IsStillUnheard { get; set; }
    }
}
