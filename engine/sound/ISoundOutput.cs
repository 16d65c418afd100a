namespace Zerin.Engine;

/// <summary>Where the mixed sound goes.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Begins to ask for samples: pairs for left and right at that rate. False where nothing can be heard.</summary>
    bool Start(int sampleRate, Action<Memory<float>> fill);
}
