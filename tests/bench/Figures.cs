namespace Zerin.Engine.Bench;

/// <summary>
/// What some seconds of play cost. Processor time counts all cores, and says more than the clock while other programs
/// are busy too.
/// </summary>
internal sealed record Figures(double[] FrameMs, double ProcessorMs, double Bytes)
{
    public double Mean => FrameMs.Average();
    public double Slowest => FrameMs.Order().ElementAt(FrameMs.Length * 99 / 100);

    public override string ToString() => FormattableString.Invariant(
        $"{Mean:0.00} ms a frame, 99 of 100 below {Slowest:0.0} ms, {ProcessorMs:0.00} ms of processor time, {Bytes:0} bytes");
}
