using App.Account;
using App.Loading;
using App.UI.Audio;
using App.UI.Kit;
using App.Utilities;
using App.ZivOzaz.Scripts.Core;
using App.ZivOzaz.Scripts.Engine.AdoptionCenter;
using Kivo.Api;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Kivo;

/// <summary>The adoption centre: a carousel of pets, a name, and the way home.</summary>
public sealed class ZivOzazAdoption : Component
{
    private const int LongestName = 20;
    private const float LetterSeconds = 0.09f;
    private const float RestSeconds = 20;
    private const double LongestTapSeconds = 1;
    private const string NameQuestion = "zivozaz_host_audio_what_is_its_name";

    /// <summary>For a child that can't write yet.</summary>
    private static readonly string[] Names = ["Biscuit", "Coco", "Mimi", "Toto", "Luna", "Bobo", "Kiki", "Momo", "Pepper", "Sunny"];

    private ZivOzazAdoptionSpriteReferences _sprites = new();
    private ZivOzazAdoptionLoader? _loader;
    private ZivOzazAdoptionModel? _model;
    private ZivOzazAudio? _audio;
    private Image[] _adoptionImages = [];
    private int _currentSelectedPetIndex = 2;
    private double _nameLeftAt = double.MinValue;
    private bool _isHelping;

    public required IApi Api { get; init; }

    public required AccountModel Account { get; init; }

    public required ZivOzazAnalytics Analytics { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required UiNode AdoptionLayer { get; init; }

    public required ZivOzazEntryPoint EntryPoint { get; init; }

    public required ZivOzazAdoptionCanvas ZivOzazAdoptionCanvas { get; init; }

    public required ZivOzazAdoptionUI AdoptionUi { get; init; }

    private ProfileModel Profiles => Account.ProfileModel;

    private bool IsFirstVisit => !EntryPoint.KnowsThePark;

    private IvPet.GetResponse Selected => _model!.AvailablePets[_currentSelectedPetIndex]; // The layer is closed while there is none.

    public async Task Init(ZivOzazAudio audio)
    {
        _audio = audio;
        _model = new ZivOzazAdoptionModel(Api)
        {
            OnPetAdoption = Analytics.LogPetAdoption,
            OnPetAdoptionCurrencySink = Analytics.LogCurrencySink,
        };
        _loader?.Dispose();
        (_sprites, _loader) = (new(), new() { IsFirstVisit = IsFirstVisit, PlayVoice = EntryPoint.PlayVoice });
        ZivOzazAdoptionCanvas.PopupContainer.Active = false;
        await _loader.Init(_model, _sprites, audio);
        if (_model.AvailablePets.Count == 0)
        {
            throw new InvalidOperationException("No pet waits to be adopted; the centre stays closed.");
        }

        SetupUi();
        BuildAdoptionImageList();
        _currentSelectedPetIndex = FindNewFriend(_model.AvailablePets);
        PositionPets();
        StartAdoption();
    }

    public void CyclePets(int direction)
    {
        var count = _model?.AvailablePets.Count ?? 0;
        if (count > 0)
        {
            _currentSelectedPetIndex = (((_currentSelectedPetIndex + direction) % count) + count) % count;
            PositionPets();
            AdoptionUi.SetUiOptions(IsFirstVisit);
            _adoptionImages[2].Node.PopIn();
            if (Time.Now - _nameLeftAt < LongestTapSeconds)
            {
                ZivOzazAdoptionCanvas.NameInput.Field.TakeFocus(); // Only this tap has ended it: the name is to be gone on with.
            }
        }
    }

    public void SelectPet() => Loop.Forget(EntryPoint.Way.Guard(SelectPet, Token));

    public void OpenPopup()
    {
        EntryPoint.PlayVoice(_audio?.NotEnoughTickets);
        ZivOzazAdoptionCanvas.PopupPetImage.Sprite = _adoptionImages[2].Sprite;
        ZivOzazAdoptionCanvas.PopupContainer.Active = true;
        ZivOzazAdoptionCanvas.Price.Show(Selected.Cost, EntryPoint.GetTicketCount());
    }

    public Task UpdateFtueStatus() => Profiles.UpdateProfile(EntryPoint.GetActiveProfileId(), -1, new PsProfile.ProfileDetails { HasCompletedPetParkFtue = true });

    public void SetupUi()
    {
        AdoptionUi.OnPopupConfirm -= EntryPoint.NavigateToLearningPath;
        AdoptionUi.OnPopupConfirm += EntryPoint.NavigateToLearningPath;
        AdoptionUi.PlayVoice = EntryPoint.PlayVoice;
        AdoptionUi.SetAudio(_audio!); // Init has it.
        AdoptionUi.SetUiOptions(IsFirstVisit);
        AdoptionUi.ClearPreviousNameInput();
        AdoptionUi.ShowValidInputVisual();
        AdoptionUi.UpdateTicketAmount(EntryPoint.GetTicketCount());
    }

    public void BuildAdoptionImageList()
    {
        var canvas = ZivOzazAdoptionCanvas;
        _adoptionImages = [canvas.PetZeroIndex, canvas.PetOneIndex, canvas.PetTwoIndex, canvas.PetThreeIndex, canvas.PetFourIndex];
    }

    /// <summary>The selected pet stands in the middle. Where the list ends, it begins again.</summary>
    public void PositionPets()
    {
        var count = _sprites.PetSprites.Count;
        for (var slot = 0; slot < _adoptionImages.Length; slot++)
        {
            _adoptionImages[slot].Sprite = _sprites.PetSprites[(((_currentSelectedPetIndex + slot - 2) % count) + count) % count].Result;
        }

        ZivOzazAdoptionCanvas.Ticket.Amount = Selected.Cost;
    }

    public void StartAdoption()
    {
        AdoptionLayer.Active = true;
        Loop.Forget(LoadingScreen.HideFull());
        LoadingScreen.HideIndicator();
    }

    public void DisableAdoptionLayer()
    {
        AdoptionLayer.Active = false;
        AdoptionUi.OnPopupConfirm -= EntryPoint.NavigateToLearningPath;
        SetButtonsInteractable(true);
        LoadingScreen.HideIndicator();
        _loader?.Dispose();
        _loader = null;
    }

    protected override void OnStart()
    {
        var canvas = ZivOzazAdoptionCanvas;
        canvas.NameInput.Field.MaxLength = LongestName;
        canvas.NameInput.Field.Ended += _ => _nameLeftAt = Time.Now;
        canvas.SelectPetButton.Clicked += SelectPet;
        canvas.BackToZivOzazButton.Clicked += DisableAdoptionLayer;
        canvas.LeftButton.Clicked += () => CyclePets(-1);
        canvas.RightButton.Clicked += () => CyclePets(1);
        foreach (var (image, step) in new[] { (canvas.PetZeroIndex, -2), (canvas.PetOneIndex, -1), (canvas.PetThreeIndex, 1), (canvas.PetFourIndex, 2) })
        {
            image.Node.Need<Button>().Clicked += () => CyclePets(step);
        }

        var reminder = Node.Add(new Reminder
        {
            Seconds = RestSeconds,
            Say = () => Loop.Forget(Narrator.Say(canvas.HeaderTextName.Active ? NameQuestion : "zivozaz_host_audio_choose_a_pet_to_have", Token)),
            IsBusy = () => !AdoptionLayer.Active || _isHelping || Popup.IsAnyOpen,
        });
        canvas.NameInput.Field.Changed += _ => reminder.Restart(); // A name has many letters.
    }

    protected override void OnDestroy() => _loader?.Dispose();

    private bool IsTooDear(IvPet.GetResponse pet) => !IsFirstVisit && EntryPoint.GetTicketCount() < pet.Cost;

    /// <summary>
    /// Two taps adopt whoever stands in the middle. So that is no twin of a pet that the child has, and one that it can pay, if
    /// there are such; at best of a new kind.
    /// </summary>
    private int FindNewFriend(IReadOnlyList<IvPet.GetResponse> pets) => Enumerable.Range(_currentSelectedPetIndex, pets.Count)
        .Select(index => index % pets.Count)
        .MinBy(index => (EntryPoint.Has(pets[index].Label, pets[index].ColorOptions[0]), IsTooDear(pets[index]), EntryPoint.Has(pets[index].Label)));

    private async Task SelectPet(CancellationToken ct)
    {
        var (pet, name) = (Selected, ZivOzazAdoptionCanvas.NameInput.Field.Value.Trim());
        if (_isHelping)
        {
            return;
        }

        // Before it has a name: who has named a pet believes that it is coming along.
        if (IsTooDear(pet))
        {
            OpenPopup();
            return;
        }

        if (name.Length == 0)
        {
            AdoptionUi.ShowInvalidInput();
            await SuggestName(ct);
            return;
        }

        SetButtonsInteractable(false);
        LoadingScreen.ShowIndicator();
        try
        {
            await _model!.AddPetToProfile(EntryPoint.GetActiveProfileId(), pet.Id, name, pet.ColorOptions[0]).WaitAsync(ct); // Init has made it.
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The adoption failed; the child can try again.");
            SetButtonsInteractable(true);
            LoadingScreen.HideIndicator();
            return;
        }

        // The pet is the child's. Whatever fails from here on must not keep it from its new home.
        await Refresh(ct);
        try
        {
            await EntryPoint.Init().WaitAsync(ct);
        }
        finally
        {
            DisableAdoptionLayer();
        }

        EntryPoint.WelcomePet();
    }

    private async Task Refresh(CancellationToken ct)
    {
        try
        {
            if (IsFirstVisit)
            {
                await UpdateFtueStatus().WaitAsync(ct);
            }

            await Profiles.GetProfileInfoFromApi(Account.ProfileUuids).WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error(e);
        }

        // The service remembers it with the adoption, also where the game can't tell.
        Profiles.ActiveProfile?.ProfileDetails?.HasCompletedPetParkFtue = true;
    }

    /// <summary>Writes a name letter by letter, so that a child who can't write sees what is missing, and only has to tap again.</summary>
    private async Task SuggestName(CancellationToken ct)
    {
        _isHelping = true;
        try
        {
            AdoptionUi.AskForName();
            Loop.Forget(Narrator.Say(NameQuestion, ct));
            var free = Names.Where(name => !EntryPoint.HasNamed(name)).ToArray(); // Two friends of one name are hard to call.
            var names = free.Length > 0 ? free : Names;
            var (field, name) = (ZivOzazAdoptionCanvas.NameInput.Field, names[Dice.Int(0, names.Length)]);
            await Loop.Seconds(0.8, ct);
            for (var letters = 1; letters <= name.Length && field.Value == name[..(letters - 1)]; letters++)
            {
                field.Value = name[..letters];
                UiSounds.Play(UiSounds.Tab);
                await Loop.Seconds(LetterSeconds, ct);
            }

            ZivOzazAdoptionCanvas.SelectPetButton.Punch(new(0.1f), 0.5f, vibrato: 3);
        }
        finally
        {
            _isHelping = false;
        }
    }

    private void SetButtonsInteractable(bool isInteractable)
    {
        var canvas = ZivOzazAdoptionCanvas;
        canvas.SelectPetButton.Interactable = canvas.BackToZivOzazButton.Interactable = canvas.NavigationBackButton.Interactable = isInteractable;
    }
}
