namespace Zerin.Engine;

/// <summary>What a <see cref="VideoPlayer"/> plays, from one place on.</summary>
internal interface IVideoStream : IDisposable
{
    /// <summary>Length of the whole in seconds, 0 where it is not known.</summary>
    double Length { get; }

    double FramesPerSecond { get; }

    /// <summary>Where the last picture ends; infinite until that is known.</summary>
    double End { get; }

    StreamTrack Sound { get; }

    /// <summary>Whether somebody speaks at that moment. Drawn videos don't know.</summary>
    bool IsSpeakingAt(double seconds);

    /// <summary>Ends when the first picture is there, or with the reason why none will come.</summary>
    Task<string?> Open();

    /// <summary>Puts the picture of that moment on the screen, unless it is there already.</summary>
    void Show(VideoScreen screen, double seconds);
}
