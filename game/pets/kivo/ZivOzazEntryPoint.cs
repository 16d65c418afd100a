using App.Account;
using App.Activities.Frame;
using App.Audio;
using App.Loading;
using App.UI.Audio;
using App.UI.Buttons;
using App.Utilities;
using App.ZivOzaz.Scripts.Core;
using App.ZivOzaz.Scripts.Engine;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.ZivOzaz.Scripts.Kivo;

/// <summary>Opens the pet park: with the child's pets, or with the adoption centre while it has none.</summary>
public sealed class ZivOzazEntryPoint : Component
{
    private const int AllPets = 9999;
    private const float MusicFadeSeconds = 0.75f;

    private readonly FlowGuard _leaving = new();
    private readonly FlowGuard _adoption = new();
    private ZivOzazModel _zivOzazModel = null!; // Made at the start, with all that follows.
    private ZivOzazAudio _zivOzazAudio = null!;
    private int _balance;
    private int _payments;

    public required IApi Api { get; init; }

    public required AccountModel Account { get; init; }

    public required ZivOzazAnalytics Analytics { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required WayBack Way { get; init; }

    public required ZivOzazGui Gui { get; init; }

    /// <summary>Set by the scene, as the two need each other.</summary>
    public ZivOzazAdoption? AdoptionCenter { get; set; }

    /// <summary>Only a first pet is a present. So the pets themselves decide, as for the service, and no mark that may be lost.</summary>
    public bool KnowsThePark => _zivOzazModel.OwnedPetCount > 0;

    private PsProfile.ProfileObj? ActiveProfile => Account.ProfileModel.ActiveProfile;

    /// <summary>Whether one of the child's pets is of that kind, and wears that coat if one is asked for.</summary>
    public bool Has(string kind, string? color = null) =>
        _zivOzazModel.OwnedPets.Any(pet => pet.InventoryLabel == kind && (color is null || pet.Details?.Color == color));

    public bool HasNamed(string name) => _zivOzazModel.OwnedPets.Any(pet => pet.Details?.Name == name);

    /// <summary>Shows the child's pets.</summary>
    public async Task Init()
    {
        await _zivOzazModel.GetOwnedPets(GetActiveProfileId(), AllPets, 0, updatePetGraphic: false);
        await _zivOzazModel.ShowFirstPetInList();
        Gui.UpdateTabButtons(_zivOzazModel.OwnedPetCount);
        Gui.SetAllButtonsInteractable(true);
        if (_zivOzazModel.OwnedPetCount > 0)
        {
            await LoadingScreen.HideFull();
        }
    }

    public void WelcomePet() => Gui.Welcome();

    public void GoToAdoptionCenter() => Loop.Forget(_adoption.Run(() => GoToAdoptionCenter(Token)));

    public void NavigateToLearningPath() => Loop.Forget(_leaving.Run(async () =>
    {
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        Navigator.PushAndReplaceNamed("LearningPathBridge");
    }));

    public void PlayBgm(AudioClip? clip) => AudioPlayer.PlayBGM(clip, loop: true);

    public void PlaySfx(AudioClip? clip) => AudioPlayer.PlaySFX(clip);

    public void PlayVoice(AudioClip? clip) => AudioPlayer.PlayVoice(clip);

    public void FadeOutBgm(float time) => AudioPlayer.FadeOutBgm(time);

    public string GetActiveProfileId() => Account.ProfileModel.ActiveProfileUuid ?? throw new InvalidOperationException("Nobody plays; a pet needs a child.");

    public int GetTicketCount() => ActiveProfile?.TicketsCount ?? 0;

    public void UpdateProfileTicketCount() => Loop.Forget(RefreshProfiles());

    public void ShowLoadingIndicator() => LoadingScreen.ShowIndicator();

    public void HideLoadingIndicator() => LoadingScreen.HideIndicator();

    public void ProfileInfoUpdatedHandler(IReadOnlyDictionary<string, PsProfile.ProfileObj> profiles)
    {
        if (profiles.TryGetValue(GetActiveProfileId(), out var child))
        {
            Gui.UpdateTicketCount(child.TicketsCount);
        }
    }

    public async Task FadeAndUnloadBgm()
    {
        try
        {
            FadeOutBgm(MusicFadeSeconds);
            await Loop.Seconds(MusicFadeSeconds, Application.RunToken);
        }
        finally
        {
            _zivOzazAudio.UnloadAll();
        }
    }

    protected override void OnStart() => Loop.Forget(Way.Guard(Open, Token));

    protected override void OnDestroy()
    {
        (Gui.RequestActiveProfileUuid, Gui.RequestTicketCount, Gui.PlayBgm, Gui.PlaySfx) = (null, null, null, null);
        Gui.OnEarnMoreTickets -= NavigateToLearningPath;
        Gui.OnPetInteractionCompleted -= UpdateProfileTicketCount;
        if (_zivOzazAudio is not null)
        {
            Account.ProfileModel.OnProfileInfoUpdated -= ProfileInfoUpdatedHandler;
            Loop.Forget(FadeAndUnloadBgm());
        }
    }

    private async Task Open(CancellationToken ct)
    {
        _zivOzazAudio = new ZivOzazAudio();
        Account.ProfileModel.OnProfileInfoUpdated += ProfileInfoUpdatedHandler;
        UpdateProfileTicketCount();
        _zivOzazModel = new ZivOzazModel(Api) { OnPetInteraction = Analytics.LogPetInteraction, OnPetInteractionCurrencySink = Analytics.LogCurrencySink };
        _zivOzazModel.OnUpdateTicketCount += KeepBalance;
        Gui.Init(_zivOzazModel, _zivOzazAudio);
        await Gui.GetAddressableAssets().WaitAsync(ct);
        await _zivOzazAudio.LoadAssets().WaitAsync(ct);
        SetGuiDelegates();
        SetGuiEvents();
        Gui.SetButtonImages();
        Gui.SetBackgroundSprite();
        Gui.PlayBackgroundMusic();
        Gui.UpdateTicketCount(GetTicketCount());
        AdoptionCenter!.DisableAdoptionLayer(); // The scene has set it.
        await Init().WaitAsync(ct);
        if (KnowsThePark)
        {
            WelcomePet(); // It has waited for its child.
        }
        else
        {
            await AdoptionCenter.Init(_zivOzazAudio).WaitAsync(ct);
        }
    }

    private void SetGuiDelegates()
    {
        (Gui.PlayBgm, Gui.PlaySfx, Gui.PlayVoice) = (PlayBgm, PlaySfx, PlayVoice);
        (Gui.RequestTicketCount, Gui.RequestActiveProfileUuid) = (GetTicketCount, GetActiveProfileId);
        Gui.IsCovered = () => AdoptionCenter is { AdoptionLayer.Active: true };
        (Gui.DisplayLoadingIndicator, Gui.HideLoadingIndicator) = (ShowLoadingIndicator, HideLoadingIndicator);
    }

    private void SetGuiEvents()
    {
        Gui.AdoptionCenterButton.Clicked += GoToAdoptionCenter;
        Gui.OnPetInteractionCompleted += UpdateProfileTicketCount;
        Gui.OnEarnMoreTickets += NavigateToLearningPath;
    }

    /// <summary>What a payment left over counts at once, so that nobody spends a ticket twice.</summary>
    private void KeepBalance(int tickets)
    {
        _payments++;
        _balance = tickets;
        ActiveProfile?.TicketsCount = tickets;
    }

    private async Task RefreshProfiles()
    {
        var payments = _payments;
        try
        {
            await Account.ProfileModel.GetProfileInfoFromApi(Account.ProfileUuids, isAsked: false).WaitAsync(Token);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error(e);
        }

        // The answer may be older than a payment that was made meanwhile.
        if (payments != _payments)
        {
            ActiveProfile?.TicketsCount = _balance;
            Gui.UpdateTicketCount(_balance);
        }
    }

    private async Task GoToAdoptionCenter(CancellationToken ct)
    {
        LoadingScreen.ShowIndicator();
        Gui.SetAllButtonsInteractable(false);
        try
        {
            await Loop.Until(static () => !Narrator.IsSpeaking, ct); // It says where the way leads.
            await AdoptionCenter!.Init(_zivOzazAudio).WaitAsync(ct); // The scene has set it.
        }
        finally
        {
            Gui.SetAllButtonsInteractable(true);
            LoadingScreen.HideIndicator();
        }
    }
}
