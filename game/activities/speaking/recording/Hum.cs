namespace App.Activities.Speaking.Recording;

/// <summary>
/// Takes a cable's hum out of what a microphone hears. In every country it repeats itself ten times a second, and is loudest at
/// its low tones; no voice and no room is like that.
/// </summary>
internal sealed class Hum(int sampleRate)
{
    private const int Repeats = 10;
    private const double LowHertz = 400;
    private const int Filters = 6;

    // What is taken away twice leaves little, though the mains are never quite as quick as they should be. Voices get louder by it.
    private const int Times = 2;
    private const float Louder = 2;

    private readonly float _lowShare = (float)(1 / (1 + (2 * Math.PI * LowHertz / sampleRate)));
    private readonly (float In, float Out)[] _filters = new (float In, float Out)[Filters];
    private readonly float[][] _before = [.. Enumerable.Range(0, Times).Select(_ => new float[sampleRate / Repeats])];
    private int _place;
    private int _heard;

    /// <param name="sample">The next one.</param>
    /// <param name="isNew">What wasn't there a tenth of a second ago.</param>
    /// <returns>The same without its low tones, too. Nothing until the hum is known.</returns>
    public float TakeFrom(float sample, out float isNew)
    {
        _heard += _heard > 0 || sample != 0 ? 1 : 0; // Before it is ready, a microphone hears nothing at all.
        foreach (var before in _before)
        {
            (sample, before[_place]) = (sample - before[_place], sample);
        }

        _place = (_place + 1) % _before[0].Length;
        isNew = sample /= Louder;
        foreach (ref var filter in _filters.AsSpan())
        {
            filter = (sample, _lowShare * (filter.Out + sample - filter.In));
            sample = filter.Out;
        }

        return _heard > Times * _before[0].Length ? sample : 0;
    }
}
