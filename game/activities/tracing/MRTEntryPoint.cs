using App.Activities;
using App.Activities.Frame;
using App.Activities.Tracing;
using App.ScoreScreen.Scripts;
using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using App.ZuvudAzazova.Scripts.Core;
using App.ZuvudAzazova.Scripts.Engine;
using Kivo.Rules;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Kivo;

/// <summary>Letters and words are written with a finger: with help at first, then alone.</summary>
internal sealed class MRTEntryPoint : Activity
{
    private const float WholeWordSeconds = 1.2f;
    private const float AfterLetterSeconds = 0.5f;
    private const float AdmireSeconds = 1.6f;

    private readonly LoadedAssets _assets = new();
    private readonly MrtLetterAssets _letters = new();
    private readonly List<Sprite> _scoreImages = [];

    // Of the last time that everything was written.
    private (int Stars, int Errors)? _result;

    public required WordSheet Sheet { get; init; }

    public required MrtLetterManager Manager { get; init; }

    public required TracingGround Ground { get; init; }

    public required PictureReward Reward { get; init; }

    public required RainbowCelebration Rainbow { get; init; }

    /// <summary>Leads from the last letter to the stars.</summary>
    public required RoundButton Checkmark { get; init; }

    /// <summary>Receives the signs of the rounds.</summary>
    public required UiNode Controls { get; init; }

    protected override GameResult? Result => _result is (var stars, _) ? new(stars, (stars + 1) * 0.25f) : null;

    protected override (float Earned, float Possible)? Rating => _result is (_, var errors) ? (errors, 1) : null;

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpTracing.GetTracingContentResponse>(ct);
        var model = new MrtModel(content.Game);
        await _letters.LoadLetters(model.Letters, ct);
        model.SetScoredStrokesCount(_letters.LetterAssets.ToDictionary(static letter => letter.Key, static letter => letter.Value.Strokes.Count));
        await _assets.LoadAll<AudioClip>(OwnMedia.TracingMusic, ct);
        await _assets.LoadAll<Sprite>(model.Rounds.Select(PictureOf).Where(Assets.Exists).Distinct(), ct); // So that no card comes empty.
        await Figures.Load(Speakers.Pip).WaitAsync(ct);
        var scoreScreen = await MakeScoreScreen(ct);
        var rounds = RoundIndicator.MakeRow(model.Rounds.Count);
        Controls.Children.Add(rounds);
        Manager.ErrorMade += model.LogError;
        BeginRound(model, rounds);
        await Sheet.ShowWord(atOnce: true, ct);
        await Reveal(ct);
        Run(BeginSession);
        Run(stop => Play(model, rounds, scoreScreen, stop));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ForgetImages();
        _letters.Unload();
        _assets.Release();
    }

    private async Task Play(MrtModel model, UiNode rounds, ScoreScreenController scoreScreen, CancellationToken ct)
    {
        for (var round = 0; round < model.Rounds.Count; round++)
        {
            if (round > 0)
            {
                UiSounds.Play(OwnEffects.NextRound);
            }

            model.SetCurrentRoundIndex(round);
            BeginRound(model, rounds);
            await PlayRound(model, ct);
        }

        await Celebrate(ct);
        await scoreScreen.ShowWorks(_scoreImages, () => Run(stop => Finish(scoreScreen, stop)), () => Run(stop => Replay(model, rounds, scoreScreen, stop)), Stars);
    }

    /// <summary>The child looks at what it has written for as long as it likes.</summary>
    private async Task Celebrate(CancellationToken ct)
    {
        await Task.WhenAll(Sheet.ShowWord(atOnce: false, ct), Rainbow.Rise(ct));
        var isSeen = false;
        void GoOn() => isSeen = true;
        Checkmark.Clicked += GoOn;
        Checkmark.Active = true;
        Checkmark.PopIn();
        GiveTask(stop => TaskVoice.AskForGreen(Checkmark, stop));
        await Loop.Until(() => isSeen, ct);
        Checkmark.Clicked -= GoOn;
        Checkmark.Active = false;
        Audio.FadeOutBgm(1);
        if (_scoreImages.Count == 0)
        {
            await KeepImage();
        }

        Rainbow.Hide();
    }

    private void BeginRound(MrtModel model, UiNode rounds)
    {
        var round = model.CurrentRound;
        RoundIndicator.Show(rounds, model.CurrentRoundIndex);
        Ground.IsIntense = round.BgImage == LpTracing.RoundEnvironment.Intense;
        if (OwnMedia.TracingMusic.ElementAtOrDefault((int)round.BgMusic) is { } tune)
        {
            Audio.PlayBGM(_assets.Get<AudioClip>(tune), loop: true);
        }
        else
        {
            Log.Error("Unable to load/play background music."); // A newer lesson may name one that this game lacks.
        }

        Sheet.Write(round.TargetWord.Select(letter => _letters.LetterAssets[$"{letter}"]), Colour.TryParse(round.OutlineColor, out var colour) ? colour : Colour.White);
    }

    private async Task PlayRound(MrtModel model, CancellationToken ct)
    {
        var round = model.CurrentRound;
        var isWord = round.TargetWord.Length > 1;
        await Sheet.ShowWord(atOnce: true, ct);
        GiveTask(stop => Narrator.Say(round.Voiceovers.InstructionVo, stop));
        if (isWord)
        {
            await Loop.Seconds(WholeWordSeconds, ct);
        }

        for (var i = 0; i < Sheet.Letters.Count; i++)
        {
            await Sheet.ShowLetter(i, atOnce: !isWord, ct);
            await Manager.Write(Sheet.Letters[i], round.ShowGuides, ct);
            PutOffReminder(isKnown: i == Sheet.Letters.Count - 1);
            if (model.IsLastRound && i == Sheet.Letters.Count - 1)
            {
                _result = (model.CalculateScore(), model.ErrorsMade);
            }

            // Nobody waits on a letter that is written while the next one comes. On the last one there is something to dance about.
            Manager.Friend.Node.Active = i == Sheet.Letters.Count - 1;
            if (isWord)
            {
                // Its sounds first, then the word. Letters that sound together have their sound at the last of them.
                await SayIfKnown(LpTracing.GetTracingContentResponse.SoundOf(round.TargetWord, i), ct);
                await Loop.Seconds(AfterLetterSeconds, ct);
                model.IncrementCurrentLetterIndex();
            }
        }

        await Admire(round, ct);
    }

    private async Task Admire(LpTracing.Round round, CancellationToken ct)
    {
        var picture = PictureOf(round);
        await Sheet.ShowWritten(hasPicture: Assets.Exists(picture), ct);
        if (round.TargetWord.Length > 1)
        {
            Manager.Friend.StepAside(Sheet.Foot);
        }

        Manager.Friend.PlayCelebration(isFinal: true);
        UiSounds.Play(OwnEffects.ThirdStar);
        await SayIfKnown(round.Voiceovers.SuccessVo, ct);
        await Reward.Show(picture, ct);
        await Loop.Seconds(AdmireSeconds, ct);
        Reward.Hide();
        Manager.Friend.Node.Active = false;
        if (round.IsScoringRound || round.TargetWord.Length > 1)
        {
            await KeepImage();
        }
    }

    private static string PictureOf(LpTracing.Round round) => $"mrt_picture_{round.TargetWord}";

    private static Task SayIfKnown(string address, CancellationToken ct) => Assets.Exists(address) ? Narrator.Say(address, ct) : Task.CompletedTask;

    private async Task KeepImage()
    {
        var screen = (await Snapshot.CaptureFrame()).Texture!; // A captured frame has one.
        _scoreImages.Add(Sprite.Create(screen, Sheet.Place * (screen.Height / Screen.Height)));
    }

    private void ForgetImages()
    {
        _scoreImages.ForEach(static image => image.Texture?.Dispose());
        _scoreImages.Clear();
    }

    private async Task Replay(MrtModel model, UiNode rounds, ScoreScreenController scoreScreen, CancellationToken ct)
    {
        scoreScreen.HideLayouts();
        ForgetImages();
        model.ResetErrors();
        await Play(model, rounds, scoreScreen, ct);
    }

    private async Task Finish(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        await EndSession(ct);
        scoreScreen.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }
}
