namespace Zerin.Engine;

/// <summary>Records into memory only.</summary>
public static class Microphone
{
    public static IReadOnlyList<string> Devices => throw new NotImplementedException();

    /// <summary>Gives at once a clip of that length, which fills while the recording goes on.</summary>
    public static AudioClip? Start(string? device, int seconds, int sampleRate = 44100) => throw new NotImplementedException();

    public static void End(string? device) => throw new NotImplementedException();
}
