namespace Zerin.Engine.Tests;

/// <summary>A loudspeaker that is asked for its sound step by step.</summary>
internal sealed class Ear : ISoundOutput
{
    private const int SampleRate = 48000;

    private Action<Memory<float>>? _fill;

    public int Starts { get; private set; }

    public bool Start(int sampleRate, Action<Memory<float>> fill)
    {
        Assert.Equal(SampleRate, sampleRate);
        _fill = fill;
        Starts++;
        return true;
    }

    /// <summary>Lets the game run and gives what was heard on the left.</summary>
    public float[] Hear(Game game, float seconds)
    {
        var heard = new List<float>();
        for (var step = 0; step < Math.Round(seconds * 60); step++)
        {
            game.Step();
            heard.AddRange(HearStep());
        }

        return [.. heard];
    }

    /// <summary>What is heard on the left in a step that somebody else lets the game do.</summary>
    public IEnumerable<float> HearStep()
    {
        var pairs = new float[SampleRate / 60 * 2];
        _fill?.Invoke(pairs);
        return pairs.Where(static (_, i) => i % 2 == 0);
    }

    public void Dispose() { }
}
