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
