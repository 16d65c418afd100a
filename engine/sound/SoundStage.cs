namespace Zerin.Engine;

/// <summary>Mixes all sources and keeps their clocks, with or without a device that can be heard.</summary>
internal sealed class SoundStage : IDisposable
{
    public void Step(float seconds) { }

    public void Dispose() { }
}
