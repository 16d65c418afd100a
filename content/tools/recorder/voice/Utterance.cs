namespace ContentPack.Recorder.Voice;

/// <summary>What the model said: samples, and in which frames and on which notes.</summary>
internal sealed record Utterance(float[] Samples, float[] Lengths, float[] Notes)
{
    /// <summary>The sample at which each sound ends, the first being the silence before all. So sound number i of a text begins at Ends[i].</summary>
    public int[] Ends { get; } = [.. SumUp(Lengths)];

    private static IEnumerable<int> SumUp(float[] lengths)
    {
        var sum = 0;
        foreach (var length in lengths)
        {
            yield return sum += (int)length * VoiceModel.Frame;
        }
    }
}
