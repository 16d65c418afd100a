namespace Zerin.Engine.Tests;

public sealed class MicrophoneTests
{
    [Fact]
    public void A_recording_fills_its_clip_and_nobody_listens_afterwards()
    {
        var mouth = new Mouth();
        using var game = new Game(new Devices { Microphone = mouth });
        var clip = Microphone.Start(Microphone.Devices[0], seconds: 1, sampleRate: 100);
        Assert.Equal(1, clip?.Length);
        mouth.Say(0.5f, count: 60);
        game.Step();
        Assert.Equal([0.5f, 0], [.. Samples(clip).Skip(59).Take(2)]);
        Assert.True(mouth.IsHeard);

        mouth.Say(-0.25f, count: 60);
        game.Step();
        Assert.Equal([0.5f, -0.25f], Samples(clip).Distinct());
        Assert.False(mouth.IsHeard);

        Microphone.Start(null, seconds: 1, sampleRate: 100);
        Microphone.End(null);
        Assert.False(mouth.IsHeard);
    }

    private static float[] Samples(AudioClip? clip)
    {
        var samples = new float[100];
        clip?.ReadSamples(samples);
        return samples;
    }

    private sealed class Mouth : IMicrophoneInput
    {
        private Action<ReadOnlyMemory<float>>? _heard;

        public bool IsHeard => _heard is not null;
        public IReadOnlyList<string> Devices => ["Mouth"];

        public bool Start(string? device, int sampleRate, Action<ReadOnlyMemory<float>> heard)
        {
            _heard = heard;
            return true;
        }

        public void Say(float sample, int count) => _heard?.Invoke(Enumerable.Repeat(sample, count).ToArray());

        public void Stop() => _heard = null;

        public void Dispose() => Stop();
    }
}
