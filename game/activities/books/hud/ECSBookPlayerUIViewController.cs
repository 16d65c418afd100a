using System.Globalization;
using System.Numerics;
using App.Activities.Books.Hud;
using App.Activities.Books.Pages;
using App.Activities.Books.Touch;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class ECSBookPlayerUIViewController : ViewController<IECSBookPlayerUIView>, IECSBookPlayerUIViewController
{
    private const float SlideInSeconds = 0.5f;
    private const float SecondsUntilHidden = 5;
    private const double SecondsBetweenReports = 60;

    // As low as it can, so that it leaves the text of the page free.
    private static readonly Vector2 SlideInFooterLandscape = new(0, 10);
    private static readonly Vector2 SlideInFooterPortrait = new(0, 15);
    private static readonly Vector2 SlideOutFooter = new(0, HudTemplate.HiddenFooter);

    private ITimelineSliderViewController? _portraitSlider;
    private ITimelineSliderViewController? _landscapeSlider;
    private IBookPlayerConfiguration? _bookUIConfig;
    private double _currentBookTime;
    private bool _peekabooHudActive;
    private DeviceOrientation? _shownOrientation;
    private float _timeSinceHudRefreshed;
    private bool _hasHudRefreshed;
    private bool _isReporting;
    private bool _hasEnded;

    public event Action<bool>? ResetUpdateLoopOnScrub;

    public bool IsReady { get; private set; }

    public bool IsPaused { get; private set; }

    public bool ICanReadItMode => _bookUIConfig is not null && !_bookUIConfig.IsPausable();

    public bool ReadWithPause => _bookUIConfig?.IsReadWithPause() ?? false;

    public bool ReadToMe => _bookUIConfig?.IsAutoPlay() ?? false;

    public bool IsForwardScrolling { get; set; }

    [Inject]
    private IAppConfig AppConfig { get; set; } = null!; // The container fills all of them.

    [Inject]
    private IECSBookPlayerAPIService Book { get; set; } = null!;

    [Inject]
    private IECSTimelineController Clock { get; set; } = null!;

    [Inject]
    private IBookPlayerOrientation Orientation { get; set; } = null!;

    [Inject]
    private IBookPlayerState Stage { get; set; } = null!;

    [Inject]
    private IECSBookModelController Model { get; set; } = null!;

    [Inject]
    private IBookWrapper Wrapper { get; set; } = null!;

    [Inject]
    private BookObjects Objects { get; set; } = null!;

    private ITimelineSliderViewController? Slider => View.IsPortrait ? _portraitSlider : _landscapeSlider;

    private bool HasModel => Book.DoesSystemContainType("bookSettings");

    public override void OnViewSetup(IView view)
    {
        base.OnViewSetup(view);
        SetTouchActive(false);
        _portraitSlider = MakeSlider(View.Portrait);
        _landscapeSlider = MakeSlider(View.Landscape);
        View.AddButtonPlayPauseListener(PlayPause);
        View.SetBookTitle(Book.BookName ?? "");
        Orientation.OnOrientationChange += FollowOrientation;
        Stage.OnChangeToBackCoverMode += ShowEnd;
        Stage.OnChangeToBookPlayerMode += ShowControls;
        Clock.OnBookEnd += Finish;
    }

    public override void OnViewDestroy()
    {
        base.OnViewDestroy();
        Orientation.OnOrientationChange -= FollowOrientation;
        Stage.OnChangeToBackCoverMode -= ShowEnd;
        Stage.OnChangeToBookPlayerMode -= ShowControls;
        Clock.OnBookEnd -= Finish;
        Display.StaysAwake = false;
        if (Wrapper.IsActivitySessionActive())
        {
            Report(-1, null);
        }
    }

    public void SetPlayPauseButtonToggle(bool isOn)
    {
        View.SetPlayPauseToggle(isOn);
        PlayPause(isOn);
    }

    public bool MapToUICamera(Node page)
    {
        if (IsMappedToUICamera(page))
        {
            return false;
        }

        page.SetParent(View.SceneNode, keepWorld: false);
        (page.Scale, page.LocalPosition, page.Layer) = (Vector2.One, new(-900, 50, 0), AppConfig.UILayerName);
        return true;
    }

    public bool IsMappedToUICamera(Node page) => page.Parent is { } parent && parent == View.SceneNode;

    public void AddOnReplayListener(Action onReplay) => View.AddReplayButtonListener(onReplay);

    public void RemoveOnReplayListener(Action onReplay) => View.RemoveReplayButtonListener(onReplay);

    public void RewindTime(double toTime, double jumpTime) => Clock.RewindTimeline(toTime, jumpTime);

    public bool JumpToTime(
        double previousTime,
        double newTime,
        bool bypassReadWithPause = false,
        bool bypassICanReadIt = false,
        bool isReturningToActionPage = false,
        bool pingImageService = false)
    {
        if (!Clock.TimelineInitialized())
        {
            return false;
        }

        if (pingImageService)
        {
            // Before the clock begins to wait for the voice of that page.
            PingImageService();
        }

        Clock.SetTimeValue(newTime);
        UpdateTimeSlider();
        IsForwardScrolling = false;
        Clock.PlayTimeline();
        Clock.ForceSystemUpdate();
        SetPlayPauseButtonToggle(IsPausedAfterJump(bypassReadWithPause, bypassICanReadIt, isReturningToActionPage));
        return true;
    }

    public void InitializeUIConfiguration(IBookPlayerConfiguration config)
    {
        _bookUIConfig = config;
        if (Slider is { } slider)
        {
            slider.CanUpdateSlider = config.IsUpdateSlider();
        }

        if (!config.IsPausable())
        {
            Clock.SetEffectiveTimeMode(EffectiveTimeMode.All);
        }

        View.SetPlayPauseButtonActive(config.IsPausable());
        View.SetReplayButtonActive(config.IsReplayable());
        if (!_isReporting && !_hasEnded)
        {
            _isReporting = true;
            Loop.Forget(ReportAgainAndAgain(Token));
        }
    }

    public void StartUIViewController()
    {
        IsReady = true;
        IsPaused = false;
        View.SetPlayPauseToggle(false);
        View.SetPauseImage(false);
        if (_bookUIConfig?.IsAutoPlay() ?? false)
        {
            Clock.PlayTimeline();
        }

        StayAwakeWhileReading();
    }

    /// <summary>The bar has its own room in both layouts.</summary>
    public void AdjustLayoutGroupOnSlider() { }

    public void SetPageNumber(string pageNumber) => View.SetPageNumber(pageNumber);

    public void SetTotalPageNumber(int totalPages) => View.SetTotalNumberOfPages(totalPages);

    public void SetMinPageNumber(int minNumber) => View.SetPageNumber(minNumber.ToString(CultureInfo.InvariantCulture));

    public void TurnOnBookPlayerUI() => ChangeUIForOrientation(Orientation.GetCurrentOrientation());

    public void TogglePeekabooHUD() => SetPeekabooHUDToOrientation(SlideInSeconds);

    public void UpdateTimeSlider()
    {
        if (Slider is { } slider && Clock.Director.Duration > 0)
        {
            slider.CanUpdateSlider = true;
            slider.SetTimelineSliderValue((float)(Clock.Director.Time / Clock.Director.Duration));
        }
    }

    public void ResetBookPlayerUIConfig()
    {
        (_bookUIConfig, IsReady, _peekabooHudActive) = (null, false, false);
        StayAwakeWhileReading();
        DisableHUDAndInteractivity();
        Clock.ForceSystemUpdate();
        if (HasModel)
        {
            Model.DisableZoomCapabilities();
        }
    }

    public void GoToEndActivityScreen() => Clock.FinishBook();

    public void RefreshHudUp() => _hasHudRefreshed = true;

    public void PingImageService() => ResetUpdateLoopOnScrub?.Invoke(false);

    public string NameOfCurrentMode() => _bookUIConfig?.NameOfConfiguration() ?? "";

    public void DisableHUDAndInteractivity()
    {
        HideLayouts();
        SetTouchActive(false);
    }

    public void EnableHUDAndInteractivity()
    {
        TurnOnBookPlayerUI();
        SetTouchActive(true);
    }

    public bool TimelineInitialized() => Clock.TimelineInitialized();

    public void PlayTimeline() => Clock.PlayTimeline();

    protected override void OnUpdate()
    {
        _timeSinceHudRefreshed += Time.DeltaTime;
        if (_hasHudRefreshed)
        {
            (_hasHudRefreshed, _timeSinceHudRefreshed) = (false, 0);
        }
        else if (_timeSinceHudRefreshed >= SecondsUntilHidden)
        {
            _timeSinceHudRefreshed = 0;
            if (_peekabooHudActive && IsReady && !IsPaused)
            {
                SetPeekabooHUDToOrientation(SlideInSeconds);
            }
        }
    }

    private ITimelineSliderViewController MakeSlider(HudLayout layout)
    {
        var slider = ViewFactory.Create<ITimelineSliderViewController>(layout.TimelineSlider, null, null);
        slider.OnSliderBeginDrag += BeginWinding;
        slider.OnSliderDrag += Wind;
        slider.OnSliderEndDrag += EndWinding;
        return slider;
    }

    private bool IsPausedAfterJump(bool bypassReadWithPause, bool bypassICanReadIt, bool isReturningToActionPage)
    {
        if (!IsPaused && (_bookUIConfig is null || _bookUIConfig.IsPausable()))
        {
            return isReturningToActionPage;
        }

        return bypassICanReadIt || (!bypassReadWithPause && !(_bookUIConfig is not null && _bookUIConfig.IsPausable() && Book.DoesSystemContainType("pageTurn")));
    }

    private void PlayPause(bool isPaused)
    {
        IsPaused = isPaused;
        if (isPaused)
        {
            Clock.PauseTimeline();
        }
        else
        {
            Clock.PlayTimeline();
        }

        View.SetPauseImage(isPaused);
        RefreshHudUp();
        StayAwakeWhileReading();
    }

    private void FollowOrientation(object? sender, BookOrientationArgs e)
    {
        // A window that only grows leaves the controls as they are.
        if (IsReady && e.Orientation != _shownOrientation)
        {
            ChangeUIForOrientation(e.Orientation);
        }
    }

    private void ShowControls(object? sender, EventArgs e)
    {
        if (!_hasEnded)
        {
            EnableHUDAndInteractivity();
        }
    }

    private void ChangeUIForOrientation(DeviceOrientation orientation)
    {
        if (Stage.IsInIntroMode())
        {
            return;
        }

        _shownOrientation = orientation;
        View.IsPortrait = orientation == DeviceOrientation.PortraitAny;
        View.Portrait.Root.Active = View.IsPortrait;
        View.Landscape.Root.Active = !View.IsPortrait;
        SetTouchActive(true);
        UpdateTimeSlider();
        PlaceHud(0);
    }

    private void SetPeekabooHUDToOrientation(float duration)
    {
        _peekabooHudActive = !_peekabooHudActive;
        PlaceHud(duration);
    }

    private void PlaceHud(float duration)
    {
        View.AnimateHeaderContent(_peekabooHudActive ? 1 : 0, duration);
        View.AnimateFooterContent(!_peekabooHudActive ? SlideOutFooter : View.IsPortrait ? SlideInFooterPortrait : SlideInFooterLandscape, duration);
        if (HasModel)
        {
            Model.SetIsHudShowing(_peekabooHudActive, duration);
        }

        TouchTemplate.FitArea(Objects.TouchInput, View.IsPortrait, _peekabooHudActive);
    }

    private void HideLayouts() => View.Landscape.Root.Active = View.Portrait.Root.Active = false;

    private void SetTouchActive(bool isActive)
    {
        if (Objects.TouchInput is { } touch)
        {
            touch.Active = isActive;
        }
    }

    private void BeginWinding()
    {
        if (IsReady && Slider is { } slider)
        {
            slider.CanUpdateSlider = false;
            _currentBookTime = Clock.GetTimeValue();
            PlayPause(true);
        }
    }

    private void Wind(float share)
    {
        if (IsReady)
        {
            RefreshHudUp();
            _currentBookTime = Clock.Director.Duration * share;
            PingImageService();
            Clock.SetTimeValue(_currentBookTime);
        }
    }

    private void EndWinding()
    {
        if (!IsReady)
        {
            return;
        }

        PingImageService();
        Clock.SetTimeValue(_currentBookTime);
        UpdateTimeSlider();
        if (_bookUIConfig?.IsPausable() ?? false)
        {
            SetPlayPauseButtonToggle(false);
        }

        if (Slider is { } slider)
        {
            slider.CanUpdateSlider = _bookUIConfig?.IsUpdateSlider() ?? false;
        }

        Report(_currentBookTime, NameOfCurrentMode());
    }

    private void ShowEnd(object? sender, EventArgs e)
    {
        if (Slider is { } slider)
        {
            slider.SetTimelineSliderValue(slider.GetMaxSliderValue());
            slider.CanUpdateSlider = false;
        }

        View.SetPageNumber(View.Layout.TotalNumberOfPages.Words);
    }

    /// <summary>From here on the screen belongs to the stars. The book stays as it lies.</summary>
    private void Finish(object? sender, EventArgs e)
    {
        _hasEnded = true;
        StayAwakeWhileReading();
        Clock.PauseTimeline();
        DisableHUDAndInteractivity();
    }

    /// <summary>A child that listens touches nothing. One that has put the book aside has gone to play.</summary>
    private void StayAwakeWhileReading() =>
        Display.StaysAwake = IsReady && !IsPaused && !_hasEnded && (_bookUIConfig?.IsSleepTimeOut() ?? false);

    private void Report(double currentTime, string? playerMode) => Wrapper.UpdateActivitySession?.Invoke(new SessionValues(currentTime, playerMode));

    private async Task ReportAgainAndAgain(CancellationToken ct)
    {
        while (!_hasEnded)
        {
            if (_bookUIConfig is null)
            {
                Log.Warning("Poll failed to send as the BookUIConfig is null!");
            }
            else
            {
                Report(Clock.GetTimeValue(), NameOfCurrentMode());
            }

            var next = Time.RealNow + SecondsBetweenReports;
            await Loop.Until(() => _hasEnded || Time.RealNow >= next, ct);
        }
    }
}
