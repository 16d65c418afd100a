using App.Activities.Books.Player;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>The one clock of a book: everything in it happens at a time on this clock.</summary>
public interface IECSTimelineController
{
    /// <summary>The last word has been read. What follows is a picture and the back cover, and counts already.</summary>
    event EventHandler<EndBookActivityArgs>? OnAllSaid;

    event EventHandler<EndBookActivityArgs>? OnBookEnd;

    TimelineDirector Director { get; }

    TimelineState CurrentState { get; }

    /// <summary>A finger winds the book. It doesn't end meanwhile, wherever it is.</summary>
    bool IsWound { get; set; }

    void PauseTimeline();

    /// <summary>As soon as all systems are ready.</summary>
    void PlayTimeline();

    /// <summary>Runs backwards until somebody changes that. Both times are the caller's.</summary>
    void RewindTimeline(double toTime, double jumpTime);

    void SetTimeValue(double currentTime);

    double GetTimeValue();

    void SystemStart();

    void ChangeTimeline(string name);

    bool TimelineInitialized();

    /// <summary>Does now what is done each frame.</summary>
    void ForceSystemUpdate();

    void FinishBook();

    void SetEffectiveTimeMode(EffectiveTimeMode mode);
}
