namespace App.Audio;

/// <summary>What the fades know of the music.</summary>
public enum AudioSourceState
{
    FadingIn = 0,
    FadingOut = 1,
    Playing = 2,
    Pause = 3,
}
