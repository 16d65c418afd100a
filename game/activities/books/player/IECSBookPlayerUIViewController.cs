using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>The controls over an open book, and the hub by which its systems drive the clock.</summary>
public interface IECSBookPlayerUIViewController
{
    /// <summary>False has the pictures look once what is needed.</summary>
    event Action<bool>? ResetUpdateLoopOnScrub;

    /// <summary>A way to read has begun.</summary>
    bool IsReady { get; }

    bool IsPaused { get; }

    /// <summary>The child reads, and turns the pages.</summary>
    bool ICanReadItMode { get; }

    bool ReadWithPause { get; }

    bool ReadToMe { get; }

    /// <summary>A page is being turned for the child.</summary>
    bool IsForwardScrolling { get; set; }

    void SetPlayPauseButtonToggle(bool isOn);

    bool MapToUICamera(Node page);

    bool IsMappedToUICamera(Node page);

    void AddOnReplayListener(Action onReplay);

    void RemoveOnReplayListener(Action onReplay);

    void RewindTime(double toTime, double jumpTime);

    /// <returns>False while the clock is waiting for something; then nothing has happened.</returns>
    bool JumpToTime(
        double previousTime,
        double newTime,
        bool bypassReadWithPause = false,
        bool bypassICanReadIt = false,
        bool isReturningToActionPage = false,
        bool pingImageService = false);

    void InitializeUIConfiguration(IBookPlayerConfiguration config);

    void StartUIViewController();

    void AdjustLayoutGroupOnSlider();

    void SetPageNumber(string pageNumber);

    void SetTotalPageNumber(int totalPages);

    void SetMinPageNumber(int minNumber);

    void TurnOnBookPlayerUI();

    void TogglePeekabooHUD();

    void UpdateTimeSlider();

    /// <summary>The child is back before the closed book.</summary>
    void ResetBookPlayerUIConfig();

    void GoToEndActivityScreen();

    /// <summary>The controls stay for a while.</summary>
    void RefreshHudUp();

    void PingImageService();

    string NameOfCurrentMode();

    void DisableHUDAndInteractivity();

    void EnableHUDAndInteractivity();

    bool TimelineInitialized();

    void PlayTimeline();
}
