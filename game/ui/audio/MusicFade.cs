using App.Audio;
using Zerin.Engine;

namespace App.UI.Audio;

/// <summary>Moves the volume of the music. One fade runs at a time, and a new one goes on from where the music is.</summary>
internal sealed class MusicFade(AudioModel model)
{
    private Tween? _fade;
    private float _volumeBefore;

    private bool IsRunning => _fade is { IsRunning: true };

    /// <summary>Ends in silence, then gives back the volume from before for the next music.</summary>
    public void Out(float seconds, Action stopMusic)
    {
        if (IsRunning && model.BgmSourceState == AudioSourceState.FadingOut)
        {
            return;
        }

        RememberVolume();
        Begin(AudioSourceState.FadingOut, seconds, static () => 0, () =>
        {
            stopMusic();
            End(_volumeBefore);
        });
    }

    public void In(float seconds)
    {
        if (IsRunning && model.BgmSourceState == AudioSourceState.FadingIn)
        {
            return;
        }

        RememberVolume();
        if (!IsRunning)
        {
            model.ChangeBgmVolume(0);
        }

        // The player may move the volume slider meanwhile.
        Begin(AudioSourceState.FadingIn, seconds, () => model.DefaultBgmVolume, () => End(model.DefaultBgmVolume));
    }

    /// <summary>The volume was chosen anew: a fade-out gives back this one.</summary>
    public void Choose(float volume) => _volumeBefore = volume;

    /// <summary>Leaves the music at its usual volume.</summary>
    public void BreakOff(AudioSourceState next)
    {
        if (IsRunning)
        {
            End(model.DefaultBgmVolume);
        }

        model.UpdateBgmSourceState(next);
    }

    private void RememberVolume()
    {
        if (!IsRunning)
        {
            _volumeBefore = model.BgmVolume;
        }
    }

    private void Begin(AudioSourceState state, float seconds, Func<float> target, Action whenDone)
    {
        model.UpdateBgmSourceState(state);
        if (seconds <= 0)
        {
            whenDone();
            return;
        }

        _fade = Tween
            .Between(
                this, "volume", () => model.BgmVolume, model.ChangeBgmVolume, 0f, seconds,
                (from, _, share) => float.Lerp(from, target(), share))
            .Eased(Ease.Linear)
            .OnComplete(whenDone);
    }

    private void End(float volume)
    {
        _fade?.Kill();
        _fade = null;
        model.ChangeBgmVolume(volume);
        model.UpdateBgmSourceState(AudioSourceState.Playing);
    }
}
