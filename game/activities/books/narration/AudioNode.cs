using App.Activities.Books.Player;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>A recording and the time of the book's clock in which it belongs.</summary>
public sealed class AudioNode(TimeWindow time, string url)
{
    // By then a page has turned, and the book may wait for its voice.
    private const double SecondsUntilLoad = 0.66;

    public double StartTime => time.Start;

    public double EndTime => time.End;

    public string Url => url;

    public bool IsReady { get; private set; }

    public bool IsPending { get; private set; }

    /// <summary>It can't be had: the page goes on without a voice.</summary>
    public bool IsSilent { get; private set; }

    public AudioClip? AudioClip { get; private set; }

    public bool IsTimeToPlay(double moment) => StartTime <= moment && moment < EndTime;

    public bool IsTimeToLoad(double moment) => StartTime + SecondsUntilLoad <= moment && moment < EndTime;

    public void SetPending() => (IsPending, IsReady) = (true, false);

    public void SetReady(AudioClip clip) => (AudioClip, IsReady, IsPending) = (clip, true, false);

    public void SetSilent() => (IsSilent, IsPending) = (true, false);

    public void Release()
    {
        AudioClip?.Dispose();
        (AudioClip, IsReady, IsPending) = (null, false, false);
    }

    public override string ToString() => $"url: {Url}  startTime: {StartTime}";
}
