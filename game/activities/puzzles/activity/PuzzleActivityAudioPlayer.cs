using App.Audio;
using Zerin.Engine;
using Zerin.State;

namespace App.PuzzlesActivity.Scripts;

/// <summary>Gives the puzzle's sounds to the game's player. What pieces say never overlaps.</summary>
public sealed class PuzzleActivityAudioPlayer
{
    private readonly IAudioPlayer _audioPlayer = GlobalContext.Need<IAudioPlayer>();
    private double _voiceEnds;

    public void PlayBackgroundMusic(AudioClip? audioClip) => _audioPlayer.PlayBGM(audioClip, loop: true);

    /// <summary>Says it at once.</summary>
    public void Say(AudioClip clip)
    {
        _audioPlayer.PlayVoice(clip);
        _voiceEnds = Time.Now + clip.Length;
    }

    /// <summary>Lets the last piece finish first.</summary>
    public async Task SayAfterwards(AudioClip clip, CancellationToken ct)
    {
        await Loop.Delay((int)(Math.Max(0, _voiceEnds - Time.Now) * 1000), ct);
        Say(clip);
    }

    public void KillAudio() => _audioPlayer.KillAllAudio();
}
