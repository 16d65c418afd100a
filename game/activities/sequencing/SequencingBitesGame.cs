using App.Audio;
using App.CoreServices.Logging;
using App.SequencingBites.Scripts.Core;
using App.SequencingBites.Scripts.Engine.CutScene;
using App.SequencingBites.Scripts.Engine.Pet;
using App.SequencingBites.Scripts.Engine.TitleScreen;
using App.SequencingBites.Scripts.Engine.Tutorial;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The game from its title to the full pet: the child puts tiles in order and pulls the lever, and the machine looks at them.</summary>
public sealed class SequencingBitesGame : Component
{
    private const string SneezeSound = OwnEffects.Sneeze;
    private const float IntervalBeforeInstruction = 0.5f;
    private const float AudioFadeTime = 1.5f;
    private const float BetweenSounds = 0.15f;
    private const float BlinkSeconds = 0.3f;

    // All of them have to be there when the first tile is touched.
    private static readonly string[] Effects = [OwnEffects.PickUp, OwnEffects.Place, OwnEffects.Return, OwnEffects.Lamp, OwnEffects.Cheer, SneezeSound];

    private static readonly System.Numerics.Vector3 Home = new(0, -0.4f, 0);
    private static readonly System.Numerics.Vector3 OffScreen = new(26, -0.4f, 0);

    private static readonly CutSceneAction[] Opening =
    [
        new PetSkeletonAction("meh", 0.9f), new GameLayerAction(Home, 1.1f), new PetSkeletonAction("celebrate", 1.9f),
    ];

    private static readonly CutSceneAction[] Meal = [new GameLayerAction(OffScreen, 0.9f), new PetSkeletonAction("BE_eat")];

    private static readonly CutSceneAction[] Thanks = [new PetSkeletonAction("celebrate")];

    private SequencingBitesDataModel _model = null!; // Set before the game begins, with all that follows.
    private SequencingBitesAssetProvider _assets = null!;
    private SequencingBitesPet _pet = null!;
    private SequencingBitesTutorial _tutorial = null!;
    private Action<Func<CancellationToken, Task>> _giveTask = null!;
    private bool _hasPulledLever;

    /// <summary>Round, and how often it was answered wrong before, from -1.</summary>
    public event Action<int, int>? OnRoundStarted;

    public event Action<int, int, bool>? OnPlayerAnswered;

    public required IAudioPlayer AudioPlayer { get; init; }

    public required LogService LogService { get; init; }

    public required ChipsManager ChipsManager { get; init; }

    public required RoundImageController RoundImageController { get; init; }

    public required LeverController LeverController { get; init; }

    public required FoodTankController FoodTank { get; init; }

    /// <summary>Where the pet stands behind the machine's window.</summary>
    public required Node PetWindowParent { get; init; }

    public required SpriteRenderer BackgroundImageRenderer { get; init; }

    public required Node GameLayer { get; init; }

    public required Node MachineParent { get; init; }

    public required SequencingBitesTitleController TitleController { get; init; }

    public required CutSceneController CutSceneController { get; init; }

    /// <param name="giveTask">Says what is to be done, also when the child asks for it or rests.</param>
    public void InitializeGame(
        SequencingBitesDataModel model, SequencingBitesAssetProvider assets, SequencingBitesPet pet, string profileUuid, Action<Func<CancellationToken, Task>> giveTask)
    {
        (_model, _assets, _pet, _giveTask) = (model, assets, pet, giveTask);
        _tutorial = new SequencingBitesTutorial(model.BitesType, profileUuid);
        Array.ForEach(Effects, UiSounds.Prepare);
        BackgroundImageRenderer.Sprite = assets.BackgroundImage;
        GameLayer.Position = OffScreen;
        pet.Initialize(() => ChipsManager.HeldTile);
        pet.SetPetParent(CutSceneController.PetParent, isParentCutScene: true);
        var machine = MachineParent.Add(new Skeleton { Data = assets.BuildFigure("machine"), Order = 10 });
        machine.Set(0, "run", loop: true);
        FoodTank.Initialize(machine, model.Rounds.Count);
        LeverController.Initialize(assets.BuildFigure("lever"));
        ChipsManager.Initialize(model);
        ChipsManager.OnAnySoundIconHit += SoundTile;
        ChipsManager.OnAnyTilesBeginDrag += BeginDrag;
        ChipsManager.OnAnyTilesEndDrag += EndDrag;
        ChipsManager.OnSlotsChanged += FollowSlots;
        RoundImageController.OnRoundImageClicked += SayTarget;
        TitleController.TitleImage.Sprite = assets.TitleImage;
    }

    public async Task Play(CancellationToken ct)
    {
        AudioPlayer.PlayBGM(_assets.BackgroundMusic, loop: true);
        await TitleController.Play(_assets.TitleImage, ct);
        await CutSceneController.Play(_pet, Opening, ct);
        AudioPlayer.FadeOutBgm(AudioFadeTime);
        TakePlaceAtTheWindow();
        if (_tutorial.IsTutorialPending())
        {
            await StartTutorial(ct);
        }

        for (var round = 0; round < _model.Rounds.Count; round++)
        {
            await PlayRound(round, ct);
            AudioPlayer.PlaySFX(_assets.FoodFillingAudio);
            await FoodTank.AddFood(_assets.FoodFillingAudio?.Length ?? 0, ct);
        }

        AudioPlayer.PlayBGM(_assets.BackgroundMusic, loop: true);
        AudioPlayer.PlaySFX(_assets.FoodTubeAudio);
        _pet.PlayAnimation("happy");
        await FoodTank.Empty(ct);
        await CutSceneController.Play(_pet, Meal, ct);
        await _pet.Burp(ct);
        AudioPlayer.FadeOutBgm(AudioFadeTime);
        await CutSceneController.Play(_pet, Thanks, ct);
        _pet.PlayAnimation("idleStand");
    }

    /// <summary>Plays one round again after the game.</summary>
    public async Task StartReplayRound(int round, CancellationToken ct)
    {
        TakePlaceAtTheWindow();
        GameLayer.Position = Home;
        FoodTank.FillTankToRound(round, -1);
        await PlayRound(round, ct);
    }

    protected override void OnDestroy() => (OnRoundStarted, OnPlayerAnswered) = (null, null);

    private void TakePlaceAtTheWindow()
    {
        _pet.SetPetParent(PetWindowParent, isParentCutScene: false);
        _pet.PlayAnimation("idleStand");
    }

    private async Task StartTutorial(CancellationToken ct)
    {
        SetScene(-1, -1);
        _model.UpdateGameState(SequencingBitesGameState.GivingFeedback);
        var steps = new DataModelTutorialAdapter(ChipsManager, _model, _assets.FindVoice).Generate(AudioPlayer);
        _giveTask(stop => Say(steps.Voice, stop));
        var guide = _tutorial.Play(steps, ct);
        Loop.Forget(guide);
        await AnswerRound(ct);
        await guide;
    }

    private async Task PlayRound(int round, CancellationToken ct)
    {
        SetScene(round, -1);
        if (round == 0)
        {
            await Say(_assets.FindVoice(_model.InstructionAudioAddress), ct);
        }

        await Loop.Seconds(IntervalBeforeInstruction, ct);
        Ask();
        await AnswerRound(ct);
    }

    /// <summary>Ends when the answer is right, or when the machine has shown it.</summary>
    private async Task AnswerRound(CancellationToken ct)
    {
        while (true)
        {
            await WaitForAnswer(ct);
            var isRight = _model.IsAnswerCorrect;
            _model.CountAnswer(isRight);
            if (!_model.IsInTutorial)
            {
                OnPlayerAnswered?.Invoke(_model.CurrentRound, _model.CurrentFeedbackRound, isRight);
            }

            await ProcessPlayerAnswer(ct);
            if (isRight)
            {
                UiSounds.Play(OwnEffects.Cheer);
                await _pet.PlayReactionForLength(PetState.Happy, 1.2f, ct);
                await PlayFeedbackAudioWithLight(_assets.FindVoice(_model.GetCorrectFeedback().Audio), ct);
                return;
            }

            Sneeze();
            await _pet.PlayReactionForLength(PetState.Meh, 1.2f, ct);
            var next = _model.CurrentFeedbackRound + 1;
            if (_model.GetFeedbackRound(next) is not { } help)
            {
                return;
            }

            if (!help.ReplayRound)
            {
                await ChipsManager.SlideAllTilesToRightPositions(ColorSettings.CorrectFeedbackColor, ct);
                await PlayFeedbackAudioWithLight(_assets.FindVoice(help.Audio), ct);
                return;
            }

            await Say(_assets.FindVoice(help.Audio), ct);
            SetScene(_model.CurrentRound, next);
            Ask();
        }
    }

    /// <summary>What is in the wrong order tickles the machine.</summary>
    private void Sneeze()
    {
        UiSounds.Play(SneezeSound);
        MachineParent.Punch(new(0.03f, -0.05f), 0.9f, vibrato: 5);
    }

    private void SetScene(int round, int feedbackRound)
    {
        _model.StartRound(round, feedbackRound);
        RoundImageController.IsClickable = false;
        if (feedbackRound < 0)
        {
            RoundImageController.SetRoundImageSprite(_assets.FindPicture(_model.GetTarget(round).Image));
        }

        LeverController.RotateBack();
        ChipsManager.SetupTilesAndSlotsForRound();
        FollowSlots();
    }

    private void Ask()
    {
        RoundImageController.IsClickable = true;
        var isKnown = false;
        _giveTask(ct =>
        {
            var task = SayTask(isReminder: isKnown, ct);
            isKnown = true;
            return task;
        });
        _model.UpdateGameState(SequencingBitesGameState.AwaitingPlayerAction);
        OnRoundStarted?.Invoke(_model.CurrentRound, _model.CurrentFeedbackRound);
    }

    /// <summary>A reminder begins with what there is to do. While the machine looks at the answer, there is nothing.</summary>
    private async Task SayTask(bool isReminder, CancellationToken ct)
    {
        if (_model.CurrentGameState == SequencingBitesGameState.GivingFeedback)
        {
            return;
        }

        if (_model.IsAllSlotsFilled)
        {
            await Say(_assets.LeverAudio, ct);
            return;
        }

        // Whoever goes on meanwhile has understood.
        if (isReminder && !(await Say(_assets.FindVoice(_model.InstructionAudioAddress), ct) && _model.CurrentGameState == SequencingBitesGameState.AwaitingPlayerAction))
        {
            return;
        }

        await Say(_assets.FindVoice(_model.GetTarget(_model.CurrentRound).Audio), ct);
    }

    private async Task WaitForAnswer(CancellationToken ct)
    {
        await LeverController.WaitForTap(ct);
        while (!_model.IsAllSlotsFilled)
        {
            await LeverController.Shake(ct);
            await LeverController.WaitForTap(ct);
        }

        _hasPulledLever = true;
        _model.UpdateGameState(SequencingBitesGameState.GivingFeedback);
        RoundImageController.IsClickable = false;
        AudioPlayer.StopVoice();
    }

    /// <summary>The answer counts already, and the machine looks at it: each tile is heard and judged. A wrong one goes home, and the right one is heard beside it.</summary>
    private async Task ProcessPlayerAnswer(CancellationToken ct)
    {
        AudioPlayer.PlaySFX(_assets.LeverPulledAudio);
        await LeverController.PullDown(ct);
        foreach (var slot in ChipsManager.ChipSlotControllers)
        {
            if (slot.Chip is not { } chip)
            {
                continue;
            }

            var isRight = _model.Fits(chip.ChipTile, slot.SlotNumber);
            var colour = isRight ? ColorSettings.CorrectFeedbackColor : ColorSettings.IncorrectFeedbackColor;
            chip.SetAccentColor(colour);
            slot.ColorSlotLight(colour);
            UiSounds.Play(OwnEffects.Lamp);
            await SoundTile(chip, ct);
            chip.SetAccentColor(ColorSettings.DefaultChipColor);
            if (!isRight)
            {
                chip.ResetChip();
                slot.ColorSlotLight(ColorSettings.LightOff);
                if (_model.HasTileAudio && ChipsManager.FindLoose(slot.SlotNumber) is { } right)
                {
                    right.SetAccentColor(ColorSettings.HighlightedChipColor);
                    right.Hop();
                    await SoundTile(right, ct);
                    right.SetAccentColor(ColorSettings.DefaultChipColor);
                }
            }
        }
    }

    private async Task SoundTile(ChipViewController chip, CancellationToken ct)
    {
        if (_model.HasTileAudio)
        {
            if (_assets.FindVoice(chip.ChipTile.Audio) is { } sound)
            {
                await Say(sound, ct);
            }
            else if (chip.ChipTile.Audio.Length > 0)
            {
                LogService.Error($"Could not play tile audio '{chip.ChipTile.Text}'", "SequencingBites");
            }
        }

        await Loop.Seconds(BetweenSounds, ct);
    }

    private async Task PlayFeedbackAudioWithLight(AudioClip? voice, CancellationToken ct)
    {
        var said = Say(voice, ct);
        ChipsManager.WriteAnswer();
        for (var blink = 0; blink < 2; blink++)
        {
            ChipsManager.ApplyAccentColorToAnswer(ColorSettings.CorrectFeedbackColor);
            foreach (var slot in ChipsManager.ChipSlotControllers)
            {
                slot.Chip?.Hop();
            }

            await Loop.Seconds(BlinkSeconds, ct);
            ChipsManager.ApplyAccentColorToAnswer(ColorSettings.DefaultChipColor);
            await Loop.Seconds(BlinkSeconds, ct);
        }

        await said;
    }

    /// <returns>Whether nothing else was said meanwhile.</returns>
    private static Task<bool> Say(AudioClip? voice, CancellationToken ct) => voice is null ? Task.FromResult(true) : Narrator.Say(voice, ct);

    private void SayTarget() => Loop.Forget(Say(_assets.FindVoice(_model.GetTarget(_model.CurrentRound).Audio), Token));

    private void SoundTile(ChipViewController chip)
    {
        if (_model.BitesType != LpSequencingBites.SequencingBitesType.Letter)
        {
            Loop.Forget(Say(_assets.FindVoice(chip.ChipTile.Audio), Token));
        }
    }

    private void BeginDrag() => _model.UpdateGameState(SequencingBitesGameState.PlayerMoving);

    private void EndDrag()
    {
        if (_model.CurrentGameState == SequencingBitesGameState.PlayerMoving)
        {
            _model.UpdateGameState(SequencingBitesGameState.AwaitingPlayerAction);
        }
    }

    /// <summary>The tile that was just put there is heard to its end.</summary>
    private async Task AskForLever(CancellationToken ct)
    {
        await Loop.Until(static () => !Narrator.IsSpeaking, ct);
        if (!_hasPulledLever && _model.IsAllSlotsFilled)
        {
            await Say(_assets.LeverAudio, ct);
        }
    }

    /// <summary>The gauge rises, the pet gets excited, and at last the lever asks to be pulled.</summary>
    private void FollowSlots()
    {
        var filled = _model.CurrentSlottedTiles.Count(static tile => tile is not null);
        FoodTank.ShowFilledSlots(filled / (float)_model.CurrentSlottedTiles.Count);
        if (_model.CurrentGameState is SequencingBitesGameState.PlayingTargetWord or SequencingBitesGameState.GivingFeedback)
        {
            return;
        }

        if (_model.IsAllSlotsFilled)
        {
            _pet.PlayAnimation("happy");
            LeverController.Wiggle();
            if (!_hasPulledLever && !_model.IsInTutorial) // There the guide says it.
            {
                Loop.Forget(AskForLever(Token));
            }
        }
        else
        {
            _pet.PlayAnimation("idleStand");
            LeverController.StopWiggle();
        }
    }
}
