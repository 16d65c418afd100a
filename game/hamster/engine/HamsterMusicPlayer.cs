using App.Audio;
using App.Services.Content;
using Newtonsoft.Json;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>One piece of music after another, for as long as the child stays. Each visit begins with another one.</summary>
public sealed class HamsterMusicPlayer : Component
{
    private const string BgmPlaylistAddress = "hamster_bgm_playlist";
    private const float FadeSeconds = 1;

    private readonly LoadedAssets _assets = new();
    private AudioClip[] _clips = [];
    private int _bgmIndex;
    private bool _isPlayingBgm;

    public required IAudioPlayer AudioPlayer { get; init; }

    /// <summary>What can't be loaded is left out; without any, the room is quiet.</summary>
    public async Task SetupAudioClips(CancellationToken ct)
    {
        if (await _assets.Load<TextAsset>(BgmPlaylistAddress, ct) is { } playlist)
        {
            var clips = await _assets.LoadAll<AudioClip>(JsonConvert.DeserializeObject<string[]>(playlist.Text) ?? [], ct);
            _clips = [.. clips.OfType<AudioClip>()];
        }
    }

    public void StartMusic()
    {
        if (_clips.Length > 0)
        {
            (_bgmIndex, _isPlayingBgm) = (Dice.Int(0, _clips.Length), true);
        }
    }

    public void FadeOutMusic()
    {
        _isPlayingBgm = false;
        AudioPlayer.FadeOutBgm(FadeSeconds);
    }

    protected override void OnUpdate()
    {
        if (_isPlayingBgm && !AudioPlayer.IsBGMPlaying())
        {
            _bgmIndex = (_bgmIndex + 1) % _clips.Length;
            AudioPlayer.PlayBGM(_clips[_bgmIndex], loop: false);
        }
    }

    protected override void OnDestroy() => _assets.Release();
}
