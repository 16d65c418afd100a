using App.Pets.Engine;
using App.UI.Audio;
using App.UI.Kit;
using App.Utilities;
using App.ZivOzaz.Scripts.Core;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine;

/// <summary>
/// The screen of the pet park: the pet that is seen, its name, and the four kinds of care. Whatever fails, the child can go on.
/// </summary>
public sealed class ZivOzazGui : Component
{
    private const int LongestName = 20;
    private const float RestSeconds = 9;
    private const int MostHints = 4;

    private readonly ZivOzazSpriteReferences _sprites = new();
    private readonly ZivOzazSpineLoader _spineLoader = new();
    private ZivOzazModel _model = null!; // Init comes before everything else.
    private ZivOzazAudio _audio = null!; // The same.
    private PetSpine? _petSpine;
    private Node? _pet;
    private string _oldName = "";
    private string _placeholderText = "";
    private PsInventory.ProfileInventoryDetails _needs = new();

    public delegate string ProfileIdDelegate();

    public delegate int TicketCountDelegate();

    public delegate void PlayAudioDelegate(AudioClip? clip);

    /// <summary>The child wants to win tickets.</summary>
    public event Action? OnEarnMoreTickets;

    public event Action? OnPetInteractionCompleted;

    public required CareButton FoodButton { get; init; }

    public required CareButton WaterButton { get; init; }

    public required CareButton WashButton { get; init; }

    public required CareButton PlayButton { get; init; }

    public required RoundButton LeftTabButton { get; init; }

    public required RoundButton RightTabButton { get; init; }

    public required RoundButton AdoptionCenterButton { get; init; }

    public required RoundButton BackButton { get; init; }

    /// <summary>Keeps a new name.</summary>
    public required RoundButton NameEntryButton { get; init; }

    public required Image AdoptionCenterImage { get; init; }

    public required TicketCounter TicketCountText { get; init; }

    public required TextField NameInput { get; init; }

    public required SpriteRenderer Background { get; init; }

    public required Popup PopupContainer { get; init; }

    /// <summary>In the popup.</summary>
    public required TicketRow Price { get; init; }

    public required RoundButton ConfirmButton { get; init; }

    public required RoundButton CancelButton { get; init; }

    /// <summary>Around everything that rests while the pet is busy.</summary>
    public required CanvasGroup Controls { get; init; }

    public ProfileIdDelegate? RequestActiveProfileUuid { get; set; }

    public TicketCountDelegate? RequestTicketCount { get; set; }

    public PlayAudioDelegate? PlayBgm { get; set; }

    public PlayAudioDelegate? PlaySfx { get; set; }

    public PlayAudioDelegate? PlayVoice { get; set; }

    /// <summary>The child looks at the pets that wait for a home, and its own one has to wait.</summary>
    public Func<bool> IsCovered { get; set; } = static () => false;

    public Action? DisplayLoadingIndicator { get; set; }

    public Action? HideLoadingIndicator { get; set; }

    public void Init(ZivOzazModel model, ZivOzazAudio audio)
    {
        (_model, _audio) = (model, audio);
        model.OnUpdateActivePetMoods += UpdateMood;
        model.OnUpdateActivePetGraphic += ChangePetDisplay;
        model.OnUpdateActivePetName += OnPetNameChanged;
        model.OnOwnedPetCountChanged += UpdateTabButtons;
        model.OnUpdateTicketCount += UpdateTicketCount;
        model.OnUpdateInteractionCost += UpdateInteractCosts;
        OnPetInteractionCompleted += UpdatePetMoodAfterInteraction;
        NameInput.MaxLength = LongestName;
        NameInput.Changed += OnNameValueChanged;
        NameInput.Ended += KeepTypedName;
        NameEntryButton.Active = false;
        _placeholderText = NameInput.Placeholder;
        Speak(AdoptionCenterButton, PlayAdoptionCenterVoice);
        Speak(FoodButton, PlayFoodVoice);
        Speak(WaterButton, PlayWaterVoice);
        Speak(WashButton, PlayWashVoice);
        Speak(PlayButton, PlayPlayVoice);
        Speak(ConfirmButton, PlayEarnMoreTickets);
        Speak(CancelButton, PlayClose);
        FoodButton.Clicked += GiveFood;
        WaterButton.Clicked += GiveWater;
        WashButton.Clicked += WashPet;
        PlayButton.Clicked += PlayWithPet;
        LeftTabButton.Clicked += OnLeftTab;
        RightTabButton.Clicked += OnRightTab;
        NameEntryButton.Clicked += ChangePetName;
        ConfirmButton.Clicked += PopupEarnMoreTickets;
        CancelButton.Clicked += PopupCancel;
        PopupContainer.Background.Clicked += PopupCancel;
        var reminder = Node.Add(new Reminder
        {
            Seconds = RestSeconds,
            Most = MostHints,
            Say = TellNeed,
            IsBusy = () => _pet is null || IsCovered() || !Controls.Interactable || Popup.IsAnyOpen,
        });
        OnPetInteractionCompleted += () => reminder.Restart();
        NameInput.Changed += _ => reminder.Restart(isKnown: NameInput.HasFocus); // A name has many letters.
    }

    public Task GetAddressableAssets() => _sprites.LoadAssets();

    public void SetButtonImages()
    {
        FoodButton.Picture = _sprites.FoodIconSprite;
        WaterButton.Picture = _sprites.DrinkIconSprite;
        WashButton.Picture = _sprites.WashIconSprite;
        PlayButton.Picture = _sprites.PlayIconSprite;
        AdoptionCenterImage.Sprite = _sprites.AdoptionCenterSprite;
    }

    public void SetBackgroundSprite() => Background.Sprite = _sprites.BackgroundSprite;

    public void PlayBackgroundMusic() => PlayBgm?.Invoke(_audio.BgmAudio);

    public void UpdateTicketCount(int ticketCount) => TicketCountText.Amount = ticketCount;

    public void UpdateInteractCosts()
    {
        FoodButton.Cost = _model.InteractionCostFood;
        WaterButton.Cost = _model.InteractionCostWater;
        WashButton.Cost = _model.InteractionCostClean;
        PlayButton.Cost = _model.InteractionCostPlay;
    }

    public void UpdateTabButtons(int ownedPetCount) => LeftTabButton.Active = RightTabButton.Active = ownedPetCount > 1;

    public void UpdateMood(PsInventory.ProfileInventoryDetails details)
    {
        if (_petSpine is null)
        {
            return;
        }

        _needs = details;
        FoodButton.Mood.Sprite = ConvertMoodValueToResult(details.FoodStatus);
        WaterButton.Mood.Sprite = ConvertMoodValueToResult(details.WaterStatus);
        WashButton.Mood.Sprite = ConvertMoodValueToResult(details.CleanStatus);
        PlayButton.Mood.Sprite = ConvertMoodValueToResult(details.PlayStatus);
    }

    public int GetInteractionCostForType(PsPet.InteractionType type) => type switch
    {
        PsPet.InteractionType.FoodStatus => _model.InteractionCostFood,
        PsPet.InteractionType.WaterStatus => _model.InteractionCostWater,
        PsPet.InteractionType.CleanStatus => _model.InteractionCostClean,
        PsPet.InteractionType.PlayStatus => _model.InteractionCostPlay,
        _ => throw new ArgumentException($"Invalid Interaction Type '{type}'", nameof(type)),
    };

    public bool HasEnoughTicketsForInteraction(PsPet.InteractionType type) => RequestTicketCount!() >= GetInteractionCostForType(type); // The entry point sets it.

    public void GiveFood() => Loop.Forget(Care(PsPet.InteractionType.FoodStatus, static pet => pet.PlayFullEatAnimation(), _model.GiveFood, Token));

    public void GiveWater() => Loop.Forget(Care(PsPet.InteractionType.WaterStatus, static pet => pet.PlayFullDrinkAnimation(), _model.GiveWater, Token));

    public void WashPet() => Loop.Forget(Care(PsPet.InteractionType.CleanStatus, static pet => pet.PlayFullWashAnimation(), _model.WashPet, Token));

    public void PlayWithPet() =>
        Loop.Forget(Care(PsPet.InteractionType.PlayStatus, static pet => pet.PlayPlayAnimation(), _model.PlayWithPet, Token, static pet => pet.PlayRelaxToPlayAnimation()));

    public void AfterPetInteraction() => OnPetInteractionCompleted?.Invoke();

    public void UpdatePetMoodAfterInteraction() => _petSpine?.ChangePetMood(_petSpine.ConvertMoodIntToState(_model.DetermineCurrentPetMood()));

    public void SetAllButtonsInteractable(bool interactive)
    {
        Controls.Interactable = interactive;
        _petSpine?.SetPetInteractable(interactive);
    }

    public void OnNameValueChanged(string input) =>
        NameEntryButton.Active = input.Trim().Length > 0 && input != _oldName && input != _placeholderText;

    public void ChangePetName() => Loop.Forget(ChangePetName(Token));

    public void OnPetNameChanged(string name)
    {
        _oldName = name;
        NameInput.Value = name;
        NameEntryButton.Active = false;
    }

    public void OnLeftTab() => _model.DisplayPreviousPet();

    public void OnRightTab() => _model.DisplayNextPet();

    public void ShowPopup()
    {
        PopupContainer.Active = true;
        PlayVoice?.Invoke(_audio.NotEnoughTickets);
    }

    public void PopupEarnMoreTickets() => OnEarnMoreTickets?.Invoke();

    public void PopupCancel() => Loop.Forget(PopupContainer.Hide(Token));

    public void PlayAdoptionCenterVoice() => PlayVoice?.Invoke(_audio.AdoptionCenter);

    public void PlayFoodVoice() => PlayVoice?.Invoke(_audio.Food);

    public void PlayWaterVoice() => PlayVoice?.Invoke(_audio.Water);

    public void PlayWashVoice() => PlayVoice?.Invoke(_audio.Wash);

    public void PlayPlayVoice() => PlayVoice?.Invoke(_audio.Play);

    public void PlayEarnMoreTickets() => PlayVoice?.Invoke(_audio.EarnTickets);

    public void PlayClose() => PlayVoice?.Invoke(_audio.Close);

    /// <summary>A pet that is new here jumps for joy.</summary>
    public void Welcome() => _petSpine?.PetCelebrate();

    /// <summary>The old pet stays until the new one can be seen.</summary>
    public async Task ChangePetDisplay(PsInventory.ProfileInventoryItem pet)
    {
        DisplayLoadingIndicator?.Invoke();
        SetAllButtonsInteractable(false);
        try
        {
            var (kind, color) = (pet.InventoryLabel, pet.Details?.Color ?? "");
            var next = await Load(kind, color).WaitAsync(Token);
            _pet?.Destroy();
            _pet = next;
            _petSpine = next.Add(new PetSpine());
            _petSpine.Initialize();
            next.Add(new Gaze { Figure = next.Need<Skeleton>(), Eyes = new(0, 2.7f) });
            next.Children.Add(PetShadow.Make());
            await Loop.NextFrame(Token);
            next.Add(new BoxCollider { Size = new(2.9f, 4.2f), Offset = new(0, 2) });
        }
        finally
        {
            HideLoadingIndicator?.Invoke();
            SetAllButtonsInteractable(true);
        }
    }

    protected override void OnDestroy()
    {
        if (_model is not null)
        {
            _model.OnUpdateActivePetMoods -= UpdateMood;
            _model.OnUpdateActivePetGraphic -= ChangePetDisplay;
            _model.OnUpdateActivePetName -= OnPetNameChanged;
            _model.OnOwnedPetCountChanged -= UpdateTabButtons;
            _model.OnUpdateTicketCount -= UpdateTicketCount;
            _model.OnUpdateInteractionCost -= UpdateInteractCosts;
        }

        (OnEarnMoreTickets, OnPetInteractionCompleted) = (null, null);
        _sprites.UnloadAssets();
        _spineLoader.Dispose();
    }

    private static void Speak(PressNode node, Action voice)
    {
        if (Platform.Current.IsDesktop)
        {
            ((RolloverButton)node.Button).OnRollover += voice;
        }
        else
        {
            node.Clicked += voice;
        }
    }

    private Sprite? ConvertMoodValueToResult(string status) => status switch
    {
        "2" => _sprites.GreenFaceSprite,
        "1" => _sprites.YellowFaceSprite,
        _ => _sprites.RedFaceSprite,
    };

    private async Task<Node> Load(string kind, string color)
    {
        if (_pet is null && !_spineLoader.IsPetLoaded(kind))
        {
            return await _spineLoader.LoadPetAndReturnPetObject(kind, color);
        }

        if (!_spineLoader.IsPetLoaded(kind))
        {
            await _spineLoader.LoadPet(kind);
        }

        if (!_spineLoader.IsPetColorLoaded(kind, color))
        {
            await _spineLoader.LoadPetColor(kind, color);
        }

        return _spineLoader.CreateSkeletonObject(kind, color);
    }

    /// <summary>The pet enjoys it while the service is asked; both have to end before anything else is done.</summary>
    private async Task Care(
        PsPet.InteractionType type, Func<PetSpine, float> enjoy, Func<string, string, Task> care, CancellationToken ct, Func<PetSpine, float>? getReady = null)
    {
        if (_petSpine is not { } pet)
        {
            return;
        }

        if (!HasEnoughTicketsForInteraction(type))
        {
            ShowPopup();
            Price.Show(GetInteractionCostForType(type), RequestTicketCount!()); // As before.
            return;
        }

        var profile = RequestActiveProfileUuid!(); // The entry point sets it.
        SetAllButtonsInteractable(false);
        try
        {
            pet.SetMood(PetAnimationStates.Neutral);
            pet.PauseIdleAnimations();
            if (getReady is not null)
            {
                await Loop.Seconds(getReady(pet), ct);
            }

            var enjoyment = Loop.Seconds(enjoy(pet), ct);
            await Task.WhenAll(care(profile, _model.CurrentlyVisiblePet.ProfileInventoryUuid), enjoyment).WaitAsync(ct);
            AfterPetInteraction();
        }
        catch (InvalidOperationException e)
        {
            // The pet needs it as before, and the child can try again.
            Log.Warning(e.Message);
            UpdatePetMoodAfterInteraction();
        }
        finally
        {
            SetAllButtonsInteractable(true);
            pet.UnpauseIdleAnimations();
        }
    }

    /// <summary>Whoever ends with Enter, or goes on with something else, has said how the pet is called.</summary>
    private void KeepTypedName(string name)
    {
        if (NameEntryButton is { Active: true, Interactable: true })
        {
            ChangePetName();
        }
    }

    private async Task ChangePetName(CancellationToken ct)
    {
        var name = NameInput.Value.Trim();
        NameEntryButton.Interactable = false;
        try
        {
            await _model.ChangeActivePetName(name, RequestActiveProfileUuid!()).WaitAsync(ct); // The entry point sets it.
            NameInput.DropFocus();
        }
        finally
        {
            NameEntryButton.Interactable = true;
        }
    }

    /// <summary>After a while of rest somebody says what the pet would like, and its button waves.</summary>
    private void TellNeed()
    {
        (string Status, string Voice, CareButton? Button)[] needs =
        [
            (_needs.FoodStatus, "hungry", FoodButton),
            (_needs.WaterStatus, "thirsty", WaterButton),
            (_needs.PlayStatus, "bored", PlayButton),
            (_needs.CleanStatus, "dirty", WashButton),
        ];
        var (status, voice, button) = needs.MinBy(static need => need.Status);
        if (status == "2")
        {
            (voice, button) = ("happy", null);
        }

        button?.Punch(new(0.12f), 0.9f, vibrato: 3);
        Loop.Forget(Narrator.Say($"zivozaz_host_audio_{voice}", Token));
    }
}
