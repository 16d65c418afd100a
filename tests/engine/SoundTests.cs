namespace Zerin.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    private const float StepSeconds = 0.017f;

    private readonly Ear _ear = new();
    private readonly Game _game;
    private readonly AudioSource _source = new();

    public SoundTests()
    {
        _game = new Game(new Devices { Sound = _ear });
        new Node("Source", _source).SetParent(null);
        _game.Step();
        _game.Step();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_clip_has_ended_when_a_wait_of_its_length_ends()
    {
        _source.Clip = Tone(seconds: 1);
        _source.Play();
        Run(0.5f);
        Assert.Equal(0.5f, _source.Time, StepSeconds);
        Assert.Equal(24000, _source.SamplePosition, 800.0);
        _source.Stop();

        _source.Play();
        var wait = Loop.Delay(1000, CancellationToken.None);
        Run(58 / 60f);
        Assert.True(_source.IsPlaying);
        while (!wait.IsCompleted)
        {
            Assert.InRange(Time.StepCount, 0, 100);
            _game.Step();
        }

        Assert.False(_source.IsPlaying);
        Assert.Equal(0, _source.Time);
    }

    [Fact]
    public void A_loudspeaker_that_falls_silent_is_asked_for_again_in_longer_and_longer_pauses_of_up_to_half_a_minute()
    {
        _ear.Hear(_game, 60);
        Assert.Equal(1, _ear.Starts);
        Assert.Equal([2, 3, 4, 5, 6, 7], [StartsAfter(4), StartsAfter(3), StartsAfter(6), StartsAfter(12), StartsAfter(24), StartsAfter(24)]);
        _ear.Hear(_game, 1);
        Assert.Equal(8, StartsAfter(4));

        int StartsAfter(float seconds)
        {
            Run(seconds);
            return _ear.Starts;
        }
    }

    [Fact]
    public void Going_on_starts_a_silent_source_only_where_a_time_was_written()
    {
        _source.Clip = Tone(seconds: 2);
        _source.UnPause();
        Assert.False(_source.IsPlaying);

        _source.Time = 1.5f;
        Assert.Equal(1.5f, _source.Time);
        _source.UnPause();
        Assert.Equal(1.5f, _source.Time);
        Run(0.25f);
        Assert.Equal(1.75f, _source.Time, StepSeconds);

        _source.Stop();
        _source.Time = 7;
        _source.UnPause();
        Run(0.1f);
        Assert.False(_source.IsPlaying);
        Assert.Equal(7, _source.Time);
    }

    [Fact]
    public void Playing_starts_at_the_written_time_once_and_from_the_beginning_after_a_stop_or_another_clip()
    {
        var clip = Tone(seconds: 2);
        _source.Clip = clip;
        _source.Time = 1;
        _source.Clip = clip;
        _source.Play();
        Assert.Equal(1, _source.Time);
        _source.Play();
        Assert.Equal(0, _source.Time);

        Run(0.5f);
        _source.Pause();
        Run(0.5f);
        Assert.False(_source.IsPlaying);
        Assert.Equal(0.5f, _source.Time, StepSeconds);
        _source.UnPause();
        Assert.Equal(0.5f, _source.Time, StepSeconds);

        _source.Clip = Tone(seconds: 2);
        Assert.False(_source.IsPlaying);
        Assert.Equal(0, _source.Time);
    }

    [Fact]
    public void A_loop_goes_back_to_its_start_and_never_ends()
    {
        _source.Clip = Tone(seconds: 0.5f);
        _source.Loop = true;
        _source.Play();
        Run(0.4f);
        var before = _source.SamplePosition;
        Run(0.2f);
        Assert.InRange(_source.SamplePosition, 1, before - 1);
        Assert.All(Windows(_ear.Hear(_game, 2)), loudness => Assert.Equal(0.5f, loudness, 0.02f));
    }

    [Fact]
    public void One_shots_overlap_leave_the_clip_alone_and_are_cut_by_a_stop()
    {
        var clip = Tone(seconds: 9);
        _source.Clip = clip;
        _source.PlayOneShot(Tone(seconds: 1, level: 0.2f));
        _source.PlayOneShot(Tone(seconds: 1, level: 0.2f), volume: 0.5f);
        _source.PlayOneShot(null);
        Assert.Equal(0.3f, Loudness(_ear.Hear(_game, 0.5f)), 0.01f);
        Assert.Same(clip, _source.Clip);
        _game.Life.Focus(false);
        Assert.True(_source.IsPlaying);

        _source.Stop();
        Assert.False(_source.IsPlaying);
        Assert.Equal(0, Loudness(_ear.Hear(_game, 0.5f)), 0.001f);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(-24, 0.063f)]
    [InlineData(-80, 0)]
    public void A_group_in_decibels_changes_what_is_heard(float decibels, float share)
    {
        _source.Group = AudioMixer.Default.Find("Master/BGM");
        _source.Clip = Tone(seconds: 2);
        Assert.True(AudioMixer.Default.SetFloat("bgm", decibels));
        _source.Play();
        Assert.Equal(0.5f * share, Loudness(_ear.Hear(_game, 0.5f)), 0.001f);
    }

    [Fact]
    public void Nothing_clicks_when_a_sound_starts_stops_jumps_or_changes_its_volume()
    {
        _source.Clip = Tone(seconds: 5);
        _source.Time = 0.0031f;
        var heard = new List<float>();
        foreach (var change in new Action[]
        {
            _source.Play, () => _source.Volume = 0.1f, () => _source.Mute = true, () => _source.Mute = false,
            () => _source.Time = 3.0017f, _source.Pause, _source.UnPause, () => _source.Clip!.Dispose(),
        })
        {
            change();
            heard.AddRange(_ear.Hear(_game, 0.1f));
        }

        // The tone itself moves by 0.03 from one sample to the next.
        Assert.InRange(heard.Zip(heard.Skip(1), (a, b) => Math.Abs(a - b)).Max(), 0.02f, 0.045f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Loud_sounds_together_are_turned_down_and_not_cut_off()
    {
        var tone = Tone(seconds: 2, level: 0.8f);
        _source.PlayOneShot(tone);
        _source.PlayOneShot(tone);
        _source.PlayOneShot(tone);
        var heard = _ear.Hear(_game, 1).Skip(24000).Select(Math.Abs).ToList();
        Assert.InRange(heard.Max(), 0.9f, 1);

        // A whole wave spends a fifth of its time near its tops, one that is cut off most of it.
        Assert.InRange(heard.Count(sample => sample > 0.95f * heard.Max()) / (float)heard.Count, 0.15f, 0.25f);
    }

    [Fact]
    public void A_sound_keeps_its_place_while_the_device_hangs()
    {
        _source.Clip = AudioClip.FromSamples("rising", [.. Enumerable.Range(0, 48000 * 4).Select(i => i / 240000f)], 48000);
        _source.Play();
        _ear.Hear(_game, 0.5f);
        Run(2);
        _ear.Hear(_game, 0.6f);
        Assert.Equal(3.1f / 5, _ear.Hear(_game, 0.1f)[^1], 0.05f);
    }

    [Fact]
    public void A_source_on_a_hidden_or_destroyed_node_is_silent()
    {
        _source.Clip = Tone(seconds: 2);
        _source.Play();
        _source.Node.Active = false;
        Assert.False(_source.IsPlaying);
        _source.Node.DestroyNow();
        _source.Play();
        _source.PlayOneShot(_source.Clip);
        Run(0.1f);
        Assert.False(_source.IsPlaying);
    }

    private static AudioClip Tone(float seconds, float level = 0.5f) => AudioClip.FromSamples(
        "tone",
        [.. Enumerable.Range(0, (int)(seconds * 48000)).Select(i => level * MathF.Sin(i * MathF.Tau * 440 / 48000))],
        48000);

    private static float Loudness(float[] heard) => heard.Skip(heard.Length / 2).Max(Math.Abs);

    private static IEnumerable<float> Windows(float[] heard) => heard.Chunk(480).Select(part => part.Max(Math.Abs));

    private void Run(float seconds)
    {
        for (var step = 0; step < Math.Round(seconds * 60); step++)
        {
            _game.Step();
        }
    }
}
