namespace Zerin.Engine;

/// <summary>Hears a clip instead of a child, in game time. Without one there is no microphone.</summary>
public sealed class TestMicrophone : IMicrophoneInput
{
    private Action<ReadOnlyMemory<float>>? _heard;
    private int _sampleRate;
    private double _seconds;

    /// <summary>Spoken from the start of each recording, then silence follows.</summary>
    public AudioClip? Voice { get; set; }

    public IReadOnlyList<string> Devices => Voice is null ? [] : ["Test microphone"];

    public bool Start(string? device, int sampleRate, Action<ReadOnlyMemory<float>> heard)
    {
        (_heard, _sampleRate, _seconds) = (Voice is null ? null : heard, sampleRate, 0);
        return _heard is not null;
    }

    public void Stop() => _heard = null;

    public void Dispose() => Stop();

    internal void Step(double seconds)
    {
        if (_heard is not { } heard || Voice is not { } voice)
        {
            return;
        }

        var first = (int)(_seconds * _sampleRate);
        _seconds += seconds;
        var samples = new float[(int)(_seconds * _sampleRate) - first];
        for (var i = 0; i < samples.Length; i++)
        {
            var frame = (int)((first + i) / (double)_sampleRate * voice.SampleRate);
            voice.ReadSamples(samples.AsSpan(i, 1), frame * voice.Channels);
        }

        heard(samples);
    }
}
