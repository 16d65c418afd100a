namespace Zerin.Engine.Tests;

/// <summary>A loudspeaker that is asked for its sound step by step.</summary>
internal sealed class Ear : ISoundOutput
{
    private const int SampleRate = 48000;

    private Action<Memory<float>>? _fill;

    public bool Start(int sampleRate, Action<Memory<float>> fill)
    {
        Assert.Equal(SampleRate, sampleRate);
        _fill = fill;
        return true;
    }

    /// <summary>Lets the game run and gives what was heard on the left.</summary>
    public float[] Hear(Game game, float seconds)
    {
        var heard = new List<float>();
        var pairs = new float[SampleRate / 60 * 2];
        for (var step = 0; step < Math.Round(seconds * 60); step++)
        {
            game.Step();
            _fill?.Invoke(pairs);
            heard.AddRange(pairs.Where((_, i) => i % 2 == 0));
        }

        return [.. heard];
    }

    public void Dispose() { }
}
