using App.Activities.Speaking.Recording;
using Zerin.Engine;

namespace Kivo.Tests.Speaking;

public sealed class SpokenPartTests
{
    private const int Rate = 8000;

    [Theory]
    [InlineData("a quiet room", 0.0005, 0.2, true)]
    [InlineData("a fan that hums", 0.02, 0.2, true)]
    [InlineData("a soft voice", 0.001, 0.02, true)]
    [InlineData("a fan alone", 0.02, 0.02, false)]
    [InlineData("nobody", 0.0005, 0.0005, false)]
    public void A_voice_is_found_in_its_room(string _, float room, float voice, bool isFound)
    {
        var part = new SpokenPart(Rate);
        Play(part, room, seconds: 0.5);
        Play(part, voice, seconds: 0.6);
        Play(part, room, seconds: 1);
        Assert.Equal(isFound, part.HasBegun);
        if (isFound)
        {
            Assert.Equal(1, part.SecondsOfSilence, 0.05);
            Assert.Equal((0.5, 1.1), (Math.Round(part.Samples.Start.Value / (double)Rate, 1), Math.Round(part.Samples.End.Value / (double)Rate, 1)));
        }
    }

    [Theory]
    [InlineData("nothing", 0, 0, 50, 0, true)]
    [InlineData("an offset", 0.05, 0, 50, 0, true)]
    [InlineData("a cable that hums", 0, 0.05, 50.01, 0, true)]
    [InlineData("one that hums loudly in a busy country", 0, 0.2, 49.95, 0, true)]
    [InlineData("and in America", 0, 0.1, 60.05, 0.0001, true)]
    [InlineData("the last bit of noise", 0, 0, 50, 0.00003, true)]
    [InlineData("a quiet room", 0, 0, 50, 0.0003, false)]
    [InlineData("a quiet room with an offset and a hum", 0.05, 0.05, 50.01, 0.0003, false)]
    [InlineData("a room with a loud hum", 0, 0.2, 49.95, 0.002, false)]
    public void A_microphone_is_dead_where_no_voice_could_be_heard(string _, float offset, float hum, double hertz, float noise, bool isDead)
    {
        var (part, dice) = (new SpokenPart(44100), new Random(1));
        part.Hear([.. Enumerable.Range(0, 5 * 44100).Select(i => offset + (hum * Hum(i / 44100.0)) + (noise * MathF.Sqrt(3) * ((2 * dice.NextSingle()) - 1)))]);
        Assert.Equal((isDead, false), (part.IsDead, part.HasBegun));

        // With its overtones.
        float Hum(double seconds) => (float)new[] { 1, 3, 5, 7, 11 }.Sum(tone => Math.Sin(seconds * 2 * Math.PI * hertz * tone) / (tone * tone));
    }

    [Fact]
    public void The_end_of_what_the_game_says_is_no_answer()
    {
        var part = new SpokenPart(Rate);
        Play(part, 0.2f, seconds: 0.2);
        Play(part, 0.001f, seconds: 2);
        Assert.False(part.HasBegun);
    }

    [Fact]
    public void A_recording_is_a_wave_file_that_does_not_crackle()
    {
        var file = WaveFile.Write(AudioClip.FromSamples("voice", [.. Enumerable.Repeat(1.5f, 44100)], 44100));
        Assert.Equal(44 + 88200, file.Length);
        Assert.Equal(88236, BitConverter.ToInt32(file, 4));
        Assert.InRange(BitConverter.ToInt16(file, 44 + 88000), 32000, short.MaxValue);
    }

    private static void Play(SpokenPart part, float loudness, double seconds)
    {
        var dice = new Random(1);
        part.Hear([.. Enumerable.Range(0, (int)(seconds * Rate)).Select(_ => loudness * MathF.Sqrt(3) * ((2 * dice.NextSingle()) - 1))]);
    }
}
