namespace Zerin.Engine;

/// <summary>The recording of this game that runs now, if any.</summary>
internal sealed class Recording
{
    private AudioClip? _clip;
    private int _written;

    public int Position => Volatile.Read(ref _written);

    public AudioClip? Start(string? device, int seconds, int sampleRate)
    {
        var input = Game.Current.Devices.Microphone;
        Stop();
        var clip = AudioClip.FromSamples("recording", new float[seconds * sampleRate], sampleRate);
        _written = 0;
        if (!input.Start(device, sampleRate, heard => _written += clip.Write(_written, heard.Span)))
        {
            return null;
        }

        _clip = clip;
        Loop.Forget(StopWhenFull(clip));
        return clip;
    }

    public void Stop()
    {
        Game.Current.Devices.Microphone.Stop();
        _clip = null;
    }

    // The games take the full clip and say nothing more; nobody may be listened to after that.
    private async Task StopWhenFull(AudioClip clip)
    {
        await Loop.Until(() => _clip != clip || Position >= clip.FrameCount, CancellationToken.None);
        if (_clip == clip)
        {
            Stop();
        }
    }
}
