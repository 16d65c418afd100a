/*
 * A microphone input without devices: Start refuses with false and never calls heard.
 */
namespace Zerin.Engine;

public sealed class NoMicrophone : IMicrophoneInput
{
    public IReadOnlyList<string> Devices => [];

    public bool Start(string? device, int sampleRate, Action<ReadOnlyMemory<float>> heard) => false;

    public void Stop() { }

    public void Dispose() { }
}
