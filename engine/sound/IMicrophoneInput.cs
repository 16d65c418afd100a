namespace Zerin.Engine;

public interface IMicrophoneInput : IDisposable
{
    IReadOnlyList<string> Devices { get; }

    /// <summary>Hands over samples of one channel as they come, on any thread.</summary>
    bool Start(string? device, int sampleRate, Action<ReadOnlyMemory<float>> heard);

    void Stop();
}
