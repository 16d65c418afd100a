namespace Zerin.Engine.Tests;

public sealed class SoundFileTests
{
    // Packing as MP3 adds some silence at both ends.
    [Theory]
    [InlineData(".wav", "-c:a pcm_s16le", 0.0005f)]
    [InlineData(".wav", "-c:a pcm_s24le", 0.0005f)]
    [InlineData(".wav", "-c:a pcm_f32le", 0.0005f)]
    [InlineData(".ogg", "-c:a libvorbis", 0.0005f)]
    [InlineData(".mp3", "-c:a libmp3lame", 0.08f)]
    public void Every_kind_of_sound_file_has_its_length_and_its_sound(string ending, string packing, float tolerance)
    {
        var path = Ffmpeg.Make(ending, $"-f lavfi -i sine=frequency=440:sample_rate=44100:duration=2.345 -af volume=4 {packing}");
        // The first bytes tell the kind where the name doesn't.
        var clip = AudioClip.Decode("tone", File.ReadAllBytes(path));
        File.Delete(path);

        Assert.NotNull(clip);
        Assert.Equal(2.345f, clip.Length, tolerance);
        Assert.Equal(44100, clip.SampleRate);
        var second = new float[44100];
        clip.ReadSamples(second, firstSample: 44100);
        Assert.Equal(0.5f, second.Max(), 0.03f);
        Assert.Equal(440, second.Zip(second.Skip(1)).Count(pair => pair is { First: < 0, Second: >= 0 }), 2.0);
    }

    [Theory]
    [InlineData(".wav", "pcm_s16le", 0.01f)]
    [InlineData(".ogg", "libvorbis", 0.02f)]
    [InlineData(".mp3", "libmp3lame", 0.05f)]
    public void Music_is_right_wherever_one_goes_on(string ending, string packing, float tolerance)
    {
        // Becomes louder from its beginning to its end.
        var path = Ffmpeg.Make(ending, $"-f lavfi -i aevalsrc=0.9*t/40*sin(3000*t):s=22050:d=40 -c:a {packing}");
        var clip = AudioClip.Decode("music", File.ReadAllBytes(path));
        File.Delete(path);

        var heard = new float[2000];
        foreach (var seconds in new[] { 0, 0.5f, 20, 39.8f, 0, 39.5f, 12 })
        {
            clip!.ReadSamples(heard, (int)(seconds * 22050));
            Assert.Equal(0.9f * seconds / 40, heard.Max(), tolerance);
        }
    }

    [Fact]
    public void Music_with_knocks_goes_on_at_the_very_sample()
    {
        const int First = 8192;
        var path = Ffmpeg.Make(".ogg", @"-f lavfi -i aevalsrc=0.2*sin(900*t*t)+0.7*random(0)*lt(mod(t\,0.2)\,0.01):s=44100:d=25 -c:a libvorbis");
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);

        var (all, heard) = (new float[First + 20000], new float[20000]);
        AudioClip.Decode("music", bytes)!.ReadSamples(all);
        AudioClip.Decode("music", bytes)!.ReadSamples(heard, First);

        Assert.Equal(all[First..], heard);
    }

    // ffmpeg cut both out of longer ones, and let them begin a little late. The second one has hardly anything on its last page.
    [Theory]
    [InlineData("never-ends.ogg", 1.2f)]
    [InlineData("ends-soon-after-a-page.ogg", 1.007f)]
    public void A_sound_that_begins_late_comes_to_its_end(string file, float seconds)
    {
        var bytes = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "sounds", file));
        var (clip, heard) = (default(AudioClip), new float[100000]);
        var reading = Background.Begin(() => (clip = AudioClip.Decode(file, bytes))!.ReadSamples(heard), mostlyWaits: true);

        Assert.True(reading.Wait(TimeSpan.FromSeconds(60)), "It is still being read.");
        Assert.Equal(seconds, clip!.Length, 0.001f);
        Assert.True(heard.Max() > 0.1f);
    }

    [Fact]
    public void A_recording_tells_when_each_of_its_words_begins()
    {
        var path = Ffmpeg.Make(".ogg", """-f lavfi -i sine=duration=1 -c:a libvorbis -metadata title="Tap ... tap, Zoë!" -metadata moments="0.03 0.5 0.75" """);
        using var clip = AudioClip.Decode("line", File.ReadAllBytes(path));
        File.Delete(path);

        Assert.Equal([new("Tap", 0.03f), new("tap,", 0.5f), new("Zoë!", 0.75f)], clip!.Words);
    }

    [Theory]
    [InlineData(0, "Hello, sun!")]
    [InlineData(0.5, "Hello, sun!")]
    [InlineData(0.65, "Where is it?")]
    public void A_recording_tells_the_sentence_that_is_said_at_a_second(double second, string sentence)
    {
        var path = Ffmpeg.Make(".ogg", """-f lavfi -i sine=duration=1 -c:a libvorbis -metadata title="Hello, sun! Where is it?" -metadata moments="0.1 0.3 0.6 0.7 0.8" """);
        using var clip = AudioClip.Decode("line", File.ReadAllBytes(path));
        File.Delete(path);

        Assert.Equal(sentence, clip!.SentenceAt(second));
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(3)]
    public void A_damaged_sound_keeps_its_length_and_ends(float seconds)
    {
        using var game = new GameDriver();
        var path = Ffmpeg.Make(".mp3", $"-f lavfi -i sine=duration={1000 * seconds}ms -c:a libmp3lame");
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);
        for (var i = 1000; i < bytes.Length - 40; i++)
        {
            if (bytes[i] == 0xFF && bytes[i + 1] == 0xFB)
            {
                bytes.AsSpan(i + 4, 32).Fill(0xFF); // What says how the frame is packed.
            }
        }

        var clip = AudioClip.Decode("damaged.mp3", bytes);
        Assert.Equal(seconds, clip!.Length, 0.08f);
        clip.ReadSamples(new float[1]); // Waits until it is unpacked.
        Assert.True(clip.Samples!.IsReadyAt(clip.FrameCount - 1));
    }

    [Theory]
    [InlineData("OggS and then nothing that fits")]
    [InlineData("RIFF....WAVEfmt ")]
    [InlineData("ID3 without a song")]
    [InlineData("<html>Not found</html>")]
    [InlineData("")]
    public void Bytes_that_are_no_sound_give_none(string text)
    {
        using var game = new GameDriver(); // Hears of it; otherwise the game of another test would.
        Assert.Null(AudioClip.Decode("broken.mp3", System.Text.Encoding.ASCII.GetBytes(text)));
    }
}
