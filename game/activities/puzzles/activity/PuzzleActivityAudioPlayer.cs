using App.Audio;
using App.UI.Audio;
using Zerin.Engine;

namespace App.PuzzlesActivity.Scripts;

/// <summary>Gives the puzzle's sounds to the game's player. What pieces say never overlaps.</summary>
public sealed class PuzzleActivityAudioPlayer(IAudioPlayer audioPlayer)
{
    private AudioClip? _said;

    public void PlayBackgroundMusic(AudioClip? audioClip) => audioPlayer.PlayBGM(audioClip, loop: true);

    /// <summary>Says it at once, unless it is being said: a piece that is placed quickly does not stammer.</summary>
    public void Say(AudioClip clip)
    {
        if (clip != _said || !Narrator.IsSpeaking)
        {
            _said = clip;
            Loop.Forget(Narrator.Say(clip, Application.RunToken));
        }
    }

    /// <summary>Lets the last piece finish first.</summary>
    public async Task SayAfterwards(AudioClip clip, CancellationToken ct)
    {
        await Loop.Until(static () => !Narrator.IsSpeaking, ct);
        Say(clip);
    }

    public void KillAudio() => audioPlayer.KillAllAudio();
}
