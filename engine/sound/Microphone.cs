namespace Zerin.Engine;

/// <summary>Records into memory only, one recording at a time, and stops listening when its clip is full.</summary>
public static class Microphone
{
    public static IReadOnlyList<string> Devices => Game.Current.Devices.Microphone.Devices;

    /// <summary>
    /// Gives at once a clip of that length, which fills while the recording goes on; what is never recorded stays
    /// silent. Null where no microphone answers.
    /// </summary>
    public static AudioClip? Start(string? device, int seconds, int sampleRate = 44100) =>
        Game.Current.Single<Recording>().Start(device, seconds, sampleRate);

    /// <summary>How many samples have been heard so far. Stays when the recording has ended.</summary>
    public static int Position => Game.Current.Single<Recording>().Position;

    public static void End(string? device) => Game.Current.Single<Recording>().Stop();
}
