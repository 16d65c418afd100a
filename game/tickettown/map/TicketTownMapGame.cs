using App.Account;
using App.Account.Children;
using App.Account.Options;
using App.Audio;
using App.BackBttn;
using App.Loading;
using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using App.UI.Scripts;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.TicketTown.Map.Scripts;

/// <summary>The town under its clouds: says what each house is, and leads into the one that is tapped.</summary>
internal sealed class TicketTownMapGame : Component, IBackground
{
    private const string Welcome = "voice_welcome_to_town";
    private const int BeforeCloudsPartMilliseconds = 200;
    private const float FadeSeconds = 1;
    private const float BackFadeSeconds = 0.3f;

    private readonly LoadedAssets _assets = new();

    // Whoever comes first leaves: a house or the back button, never both.
    private bool _isLeaving;

    public required ProfileModel Family { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required string Bgm { get; init; }

    public required GameplayUI Ui { get; init; }

    public required AsyncBackButton BackButton { get; init; }

    public required CloudCurtain Clouds { get; init; }

    public required IReadOnlyDictionary<House, RolloverSprite> Houses { get; init; }

    public bool IsInputAllowed { get; private set; } = true;

    /// <summary>Something lies over the town, or it is being left.</summary>
    public bool IsCovered => !IsInputAllowed || Popup.IsAnyOpen || Ui.IsDrawerOpen;

    /// <summary>A house calls the child and says its name.</summary>
    public void Introduce(Building building)
    {
        building.Hop();
        Say(building.House);
    }

    public void BlockGameInput() => IsInputAllowed = false;

    public void AllowGameInput() => IsInputAllowed = !_isLeaving;

    protected override void OnStart()
    {
        foreach (var (house, sprite) in Houses)
        {
            sprite.OnClick += () => Loop.Forget(Visit(house, Token));
            sprite.OnRollover += () => Greet(house);
        }

        Ui.OnPopupShow += BlockGameInput;
        Ui.OnPopupHide += AllowGameInput;
        BackButton.BeforeLoadingScreen = () => CloseClouds(LoadingScreenType.CLOUDS);
        BackButton.OnPressed += FadeOutMusic;
        ShowChild();
        Loop.Forget(Open(Token));
    }

    protected override void OnDestroy()
    {
        Ui.OnPopupShow -= BlockGameInput;
        Ui.OnPopupHide -= AllowGameInput;
        BackButton.OnPressed -= FadeOutMusic;
        _assets.Release();
    }

    private async Task Open(CancellationToken ct)
    {
        LoadingScreen.HideIndicator();
        Loop.Forget(LoadingScreen.HideFull());
        await Loop.Delay(BeforeCloudsPartMilliseconds, ct);
        Clouds.Part();
        var hosts = _assets.LoadAll<AudioClip>(Houses.Keys.Select(static house => house.HostClip), ct);
        if (await _assets.Load<AudioClip>(Bgm, ct) is { } music && !_isLeaving)
        {
            AudioPlayer.PlayBGM(music, loop: true);
        }

        await hosts;
        await SayWelcome(ct);
    }

    /// <summary>Only to those who come into the town, not to those who come out of a house.</summary>
    private async Task SayWelcome(CancellationToken ct)
    {
        var visit = Navigator.TopItem;
        if (visit.Args is null && !_isLeaving && !Narrator.IsSpeaking)
        {
            visit.Args = Welcome;
            await Narrator.Say(Welcome, ct);
        }
    }

    private void ShowChild()
    {
        Ui.LessonReadout.ShowLevelText = Ui.LessonReadout.ShowLessonText = Ui.LessonReadout.ShowAdventureBookButton = false;
        Ui.TicketReadout.ShowTicketTownButton = false;
        if (Family.ActiveProfile is { } child)
        {
            Ui.TicketReadout.Picture.Face = ChildFace.Of(child);
            Ui.TicketReadout.Name = child.ProfileDetails?.FirstName ?? "";
            Ui.TicketReadout.AmountOfTickets = child.TicketsCount;
        }
    }

    private void Greet(House house)
    {
        if (IsInputAllowed && !GuiUtilities.IsPointerOverUgui())
        {
            Say(house);
        }
    }

    private void Say(House house)
    {
        if (_assets.Get<AudioClip>(house.HostClip) is { } clip)
        {
            Loop.Forget(Narrator.Say(clip, Token));
        }
    }

    private async Task Visit(House house, CancellationToken ct)
    {
        if (!IsInputAllowed || ComingSoon.Answers(house.Scene))
        {
            return;
        }

        Leave();
        if (Platform.Current.IsMobile)
        {
            Say(house); // Where there is no mouse, nobody has said it yet.
        }

        AudioPlayer.FadeOutBgm(FadeSeconds);
        await Task.WhenAll(CloseClouds(house.Scene == "Hamster" ? LoadingScreenType.HAMSTER : LoadingScreenType.CLOUDS), WaitForHost(house, ct)).WaitAsync(ct);
        if (house.Area is { } area)
        {
            Navigator.Push(new SceneNavigationItem(house.Scene, house.MenuId), new TicketTownArgs(area, null));
        }
        else
        {
            Navigator.PushNamed(house.Scene);
        }
    }

    /// <summary>Nothing else answers from here on.</summary>
    private void Leave()
    {
        _isLeaving = true;
        BlockGameInput();
        Ui.AllowInteraction = false;
        BackButton.Node.Need<CanvasGroup>().Interactable = false;
    }

    /// <summary>They lie over everything until the next place is there.</summary>
    private async Task CloseClouds(LoadingScreenType cover)
    {
        Leave();
        Clouds.Sounds.PlayOutroSound();
        await LoadingScreen.ShowFull(cover).WaitAsync(Token);
    }

    private async Task WaitForHost(House house, CancellationToken ct)
    {
        if (_assets.Get<AudioClip>(house.HostClip) is { } clip)
        {
            await Loop.First([Loop.Seconds(clip.Length, ct), Loop.Until(static () => !Narrator.IsSpeaking, ct)], ct);
        }
        else
        {
            Log.Error($"Unable to play host audio {house.HostClip}. It is invalid");
        }
    }

    private void FadeOutMusic() => AudioPlayer.FadeOutBgm(BackFadeSeconds);
}
