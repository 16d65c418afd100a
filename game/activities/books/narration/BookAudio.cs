using Zerin.AudioServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>The recording that is heard now, always at the place that the clock says.</summary>
public sealed class BookAudio(ISound sound, AudioNode node)
{
    public AudioNode AudioNode => node;

    public float Time
    {
        get => sound.Time;
        set => sound.Time = value;
    }

    public bool IsPlaying => sound.IsPlaying;

    public void PlayOrResume(double timelineTime)
    {
        AdjustTime(timelineTime);
        if (Time != 0)
        {
            sound.Unpause();
        }
        else
        {
            sound.Play();
        }
    }

    public void Pause() => sound.Pause();

    public void Unload() => sound.Unload();

    private void AdjustTime(double timelineTime) => Time = node.IsTimeToPlay(timelineTime) ? (float)(timelineTime - node.StartTime) : 0;
}
