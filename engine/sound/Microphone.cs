namespace Zerin.Engine;

/// <summary>Records into memory only. One recording at a time.</summary>
public static class Microphone
{
    public static IReadOnlyList<string> Devices => Game.Current.Devices.Microphone.Devices;

    /// <summary>
    /// Gives at once a clip of that length, which fills while the recording goes on; what is never recorded stays
    /// silent. Null where no microphone answers.
    /// </summary>
    public static AudioClip? Start(string? device, int seconds, int sampleRate = 44100)
    {
        var input = Game.Current.Devices.Microphone;
        input.Stop();
        var clip = AudioClip.FromSamples("recording", new float[seconds * sampleRate], sampleRate);
        var written = 0;
        return input.Start(device, sampleRate, heard => written += clip.Write(written, heard.Span)) ? clip : null;
    }

    public static void End(string? device) => Game.Current.Devices.Microphone.Stop();
}
