using App.Audio;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Ui;

public sealed class AudioPlayerTests : IDisposable
{
    private readonly SampleStage _game = new();
    private readonly AudioClip _tune = AudioClip.FromSamples("tune", new float[44100 * 30], 44100);

    private static IAudioPlayer Player => GlobalContext.Need<IAudioPlayer>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(0.5f, false, 0.353f)]
    [InlineData(2, false, 1)]
    [InlineData(0.01f, false, 0)]
    [InlineData(1, true, 0)]
    public void Music_is_as_loud_as_parents_choose_also_after_a_restart(float volume, bool isMuted, float heard)
    {
        Player.SetAndSaveBgmVolume(volume);
        Player.SetAndSaveBgmIsMuted(isMuted);
        var again = new Node("Again", new AudioPlayer());
        again.SetParent(null);
        again.Need<IAudioPlayer>().PlayBGM(_tune, loop: true);
        _game.Run(0.1);

        Assert.Equal(heard, _game.Sounds.Single().Gain, 0.001f);
    }

    [Fact]
    public void A_fade_out_takes_over_from_a_fade_in_ends_in_silence_and_spares_the_next_music()
    {
        Player.SetDefaultBGMVolume(1);
        Player.PlayBGM(_tune, loop: true);
        Player.FadeInBgm(2);
        _game.Run(1);
        var halfway = Player.GetBGMVolume();
        Player.FadeOutBgm(1);
        _game.Run(0.5);
        Assert.Equal(0.5f, halfway, 0.02f);
        Assert.Equal(0.25f, Player.GetBGMVolume(), 0.02f);

        _game.Run(0.6);
        Assert.Empty(_game.Sounds);

        Player.PlayBGM(_tune, loop: true);
        _game.Run(0.1);
        Assert.Equal(1, _game.Sounds.Single().Gain);
    }

    [Fact]
    public void Music_that_begins_during_a_fade_out_stays()
    {
        Player.SetDefaultBGMVolume(1);
        Player.PlayBGM(_tune, loop: true);
        Player.FadeOutBgm(1);
        _game.Run(0.5);
        Player.PlayBGM(_tune, loop: true);
        _game.Run(1);

        Assert.Equal(1, _game.Sounds.Single().Gain);
    }

    [Fact]
    public void Loud_music_and_effects_make_room_while_a_voice_speaks()
    {
        Player.SetDefaultBGMVolume(1);
        Player.PlayBGM(_tune, loop: true);
        Player.PlaySFX(_tune);
        Player.PlayVoice(AudioClip.FromSamples("hello", new float[44100], 44100));
        _game.Run(0.5);
        Assert.Equal([0.125f, 0.25f, 1], _game.Sounds.Select(static sound => sound.Gain).Order());

        _game.Run(1.5);
        Assert.Equal([1, 1], _game.Sounds.Select(static sound => sound.Gain));
    }

    [Fact]
    public void A_tune_that_comes_back_goes_on_where_it_was()
    {
        var book = AudioClip.FromSamples("book", new float[44100 * 30], 44100);
        Player.PlayBGM(_tune, loop: true);
        _game.Run(5);
        Player.PlayBGM(book, loop: true);
        _game.Run(2);
        Player.KillAllAudio();
        Player.PlayBGM(_tune, loop: true);

        Assert.Equal(5, Scene.FindAll<AudioSource>().Single(static source => source.IsPlaying).Time, 0.1f);
    }

    [Fact]
    public void After_killing_all_audio_nothing_sounds_on_any_source()
    {
        Player.PlayBGM(_tune, loop: true);
        Player.PlaySFX(_tune, loop: true, sourceNumber: 3);
        Player.PlaySFX(_tune);
        Player.PlayVoice(_tune);
        _game.Run(0.1);
        Assert.Equal(4, _game.Sounds.Count);

        Player.KillAllAudio();
        _game.Run(0.1);
        Assert.Empty(_game.Sounds);
    }
}
