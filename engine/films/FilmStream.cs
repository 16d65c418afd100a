namespace Zerin.Engine;

/// <summary>A film as a video: it is read once and then played from any place at once.</summary>
internal sealed class FilmStream(FilmSource source, double startSeconds) : IVideoStream
{
    // Enough for a moment in which the game hangs.
    private const double SecondsAhead = 0.5;
    private const int FramesAPart = 800;

    private readonly short[] _part = new short[FramesAPart * 2];
    private long _frame = (long)(startSeconds * SoundMix.SampleRate);

    public double Length => source.Film?.Seconds ?? 0;

    public double FramesPerSecond => 60;

    public double End => Length;

    public StreamTrack Sound { get; } = new(startSeconds);

    public bool IsSpeakingAt(double seconds) => source.Film?.IsSpeakingAt(seconds) ?? false;

    public Task<string?> Open() => source.Open();

    public void Show(VideoScreen screen, double seconds)
    {
        if (source.Film is { } film)
        {
            while (_frame < (seconds + SecondsAhead) * SoundMix.SampleRate)
            {
                WriteSound(film);
            }

            film.MoveTo(seconds);
            screen.Show(film);
        }
    }

    public void Dispose() => Sound.FadeOut();

    private void WriteSound(Film film)
    {
        foreach (var sound in film.Sounds)
        {
            sound.Prepare(_frame);
        }

        for (var i = 0; i < FramesAPart; i++, _frame++)
        {
            var (left, right) = (0f, 0f);
            for (var s = 0; s < film.Sounds.Count; s++)
            {
                film.Sounds[s].AddTo(_frame, film.Seconds, ref left, ref right);
            }

            (_part[i * 2], _part[(i * 2) + 1]) = (ToSample(left), ToSample(right));
        }

        Sound.Write(_part, channels: 2);
    }

    private static short ToSample(float value) => (short)Math.Clamp(value * 32768, short.MinValue, short.MaxValue);
}
