namespace Zerin.Engine;

/// <summary>Where the mixed sound goes.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>
    /// Soon begins to ask for samples: pairs for left and right at that rate. False where nothing can be heard. Called again when no
    /// more were asked for, since loudspeakers come and go.
    /// </summary>
    bool Start(int sampleRate, Action<Memory<float>> fill);
}
