namespace Zerin.Engine;

/// <summary>Keeps all videos in step with the game's clock.</summary>
internal sealed class VideoStage : IDisposable
{
    public void Step(float seconds) { }

    public void Dispose() { }
}
