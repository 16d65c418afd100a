using App.Audio;
using App.Loading;
using App.UI.Buttons;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.Announcements.Scripts;

/// <summary>
/// Shows banners: fetches them, lets them speak and opens the pages of the game that they lead to. Web pages are left to
/// those who listen.
/// </summary>
public sealed class AnnouncementViewController : Component
{
    private readonly FlowGuard _guard = new();
    private readonly HashSet<AnnouncementView> _heard = [];
    private AnnouncementView? _shown;

    public event AnnouncementViewAction? OnAnnouncementClose;
    public event AnnouncementViewAction? OnAnnouncementChange;
    public event AnnouncementViewAction? OnAnnouncementSelect;

    /// <summary>Ready, with the first page, or an error.</summary>
    public event AnnouncementViewAction? OnInitializationComplete;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required AnnouncementCarousel Carousel { get; init; }

    /// <summary>Everything but the dim behind it.</summary>
    public required Node Front { get; init; }

    public required RoundButton Again { get; init; }

    public required Backdrop Backdrop { get; init; }

    public required AssetReference ParentGateBlueprint { get; init; }

    public async Task Initialize(AnnouncementData[] announcements)
    {
        LoadingScreen.ShowIndicator();
        var added = await Task.WhenAll(announcements.Select(Carousel.AddAnnouncement)).WaitAsync(Token);
        if (added.Contains(true))
        {
            await Carousel.FinalizeAnnouncements();
        }
        else
        {
            LoadingScreen.HideIndicator();
            OnInitializationComplete?.Invoke(this, new(null, Error: "No announcements were successfully retrieved"));
        }
    }

    /// <summary>Pops out and is gone then.</summary>
    public async Task Leave(CancellationToken ct)
    {
        UiSounds.Play(UiSounds.ClosePopup);
        Backdrop.FadeOut();
        await Front.PopOut().Ended.WaitAsync(ct);
        Node.Destroy();
    }

    protected override void OnCreate()
    {
        Backdrop.Active = false;
        Again.Clicked += () => PlayAudio(_shown);
    }

    protected override void OnEnable()
    {
        Carousel.OnInitializationComplete += Open;
        Carousel.OnAnnouncementChange += Change;
        Carousel.OnAnnouncementClose += Close;
        Carousel.OnAnnouncementSelect += Select;
    }

    protected override void OnDisable()
    {
        Carousel.OnInitializationComplete -= Open;
        Carousel.OnAnnouncementChange -= Change;
        Carousel.OnAnnouncementClose -= Close;
        Carousel.OnAnnouncementSelect -= Select;
    }

    // The page that was opened knows nothing of the indicator.
    protected override void OnDestroy() => LoadingScreen.HideIndicator();

    private void Open(object sender, AnnouncementViewActionArgs e)
    {
        LoadingScreen.HideIndicator();
        UiSounds.Play(UiSounds.OpenPopup);
        Backdrop.Active = true;
        Front.PopIn();
        Present(e.CurrentAnnouncement);
        OnInitializationComplete?.Invoke(this, e);
    }

    private void Change(object sender, AnnouncementViewActionArgs e)
    {
        StopAudio(e.PreviousAnnouncement);
        Present(e.CurrentAnnouncement);
        OnAnnouncementChange?.Invoke(this, e);
    }

    private void Close(object sender, AnnouncementViewActionArgs e)
    {
        StopAudio(e.CurrentAnnouncement);
        OnAnnouncementClose?.Invoke(this, e);
    }

    private void Select(object sender, AnnouncementViewActionArgs e)
    {
        StopAudio(e.CurrentAnnouncement);
        Loop.Forget(_guard.Run(() => Follow(e)));
    }

    private async Task Follow(AnnouncementViewActionArgs e)
    {
        // A web page asks for a grown-up first, who could not be asked behind a loading screen.
        if (e.CurrentAnnouncement?.AnnouncementData is { RouteIsUrl: false, Route: { } route } && !await TryPush(route))
        {
            return;
        }

        OnAnnouncementSelect?.Invoke(this, e);
    }

    private async Task<bool> TryPush(CoAnnouncement.Route route)
    {
        // Newer games may have pages that this one lacks.
        if (ComingSoon.Answers(route.Name))
        {
            return false;
        }

        try
        {
            if (route.LoadingType == CoAnnouncement.RouteLoadingType.Full)
            {
                await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
            }
            else if (route.LoadingType == CoAnnouncement.RouteLoadingType.Indicator)
            {
                LoadingScreen.ShowIndicator();
            }

            Navigator.PushNamed(route.Name);
            return true;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Warning($"The announcement leads to '{route.Name}', which can't be opened; it stays where it is: {e.Message}");
            Loop.Forget(LoadingScreen.HideFull());
            LoadingScreen.HideIndicator();
            return false;
        }
    }

    /// <summary>The pages go on turning, but each says its line by itself only once: nobody may be there any more.</summary>
    private void Present(AnnouncementView? view)
    {
        _shown = view;
        Again.Active = view is { AnnouncementData.HasAudio: true };
        if (view is not null && _heard.Add(view))
        {
            PlayAudio(view);
        }
    }

    private void PlayAudio(AnnouncementView? view)
    {
        if (view is { AnnouncementData.HasAudio: true })
        {
            AudioPlayer.PlayVoice(view.AnnouncementData.Audio);
        }
    }

    private void StopAudio(AnnouncementView? view)
    {
        if (view is { AnnouncementData.HasAudio: true })
        {
            AudioPlayer.StopVoice();
        }
    }
}
