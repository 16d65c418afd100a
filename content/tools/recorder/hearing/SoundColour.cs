using ContentPack.Recorder.Sound;

namespace ContentPack.Recorder.Hearing;

/// <summary>The colour of a moment: how loud each band of the ear is beside the others, in dB. Each sound on which one can stay has its own.</summary>
internal sealed class SoundColour
{
    private const int Size = SoundFile.Rate / 25;
    private const int Step = Size / 2;
    private const int Bands = 26;
    private const double Lowest = 100;
    private const double Highest = 11000;

    /// <summary>Hz between two waves that are looked for.</summary>
    private const int Fineness = SoundFile.Rate / Size;

    /// <summary>What is so much softer than the loudest band isn't heard beside it.</summary>
    private const double Faint = 45;

    private static readonly double[] Edges = [.. Enumerable.Range(0, Bands + 2).Select(HertzOfEdge)];
    private static readonly double[] Window = [.. Enumerable.Range(0, Size).Select(static i => 0.5 - (0.5 * Math.Cos(2 * Math.PI * i / Size)))];

    private readonly double[] _levels;

    private SoundColour(ReadOnlySpan<float> moment)
    {
        var (power, weight) = (new double[Bands], new double[Bands]);
        for (var hertz = Fineness; hertz < Highest; hertz += Fineness)
        {
            var strength = StrengthAt(moment, hertz);
            for (var band = 0; band < Bands; band++)
            {
                var rising = (hertz - Edges[band]) / (Edges[band + 1] - Edges[band]);
                var falling = (Edges[band + 2] - hertz) / (Edges[band + 2] - Edges[band + 1]);
                var share = Math.Max(0, Math.Min(rising, falling));
                power[band] += share * strength;
                weight[band] += share;
            }
        }

        Level = 10 * Math.Log10(power.Sum() + 1e-12);
        double[] levels = [.. power.Zip(weight, static (sum, count) => 10 * Math.Log10((sum / Math.Max(count, 1e-6)) + 1e-12))];
        var loudest = levels.Max();
        levels = [.. levels.Select(level => Math.Max(level, loudest - Faint))];
        _levels = [.. levels.Select(level => level - levels.Average())];
    }

    /// <summary>How loud the moment is, in dB. Only to be compared with others.</summary>
    public double Level { get; }

    /// <summary>The colours of a recording, fifty a second.</summary>
    public static IReadOnlyList<SoundColour> Of(ReadOnlySpan<float> samples)
    {
        var colours = new List<SoundColour>();
        for (var start = 0; start + Size <= samples.Length; start += Step)
        {
            colours.Add(new SoundColour(samples.Slice(start, Size)));
        }

        return colours;
    }

    public double DistanceTo(SoundColour other) => Math.Sqrt(_levels.Zip(other._levels, static (own, its) => (own - its) * (own - its)).Average());

    /// <summary>To the ear, all bands are equally wide.</summary>
    private static double HertzOfEdge(int edge) => HertzOf(EarOf(Lowest) + ((EarOf(Highest) - EarOf(Lowest)) * edge / (Bands + 1)));

    private static double EarOf(double hertz) => Math.Log(1 + (hertz / 700));

    private static double HertzOf(double ear) => 700 * (Math.Exp(ear) - 1);

    private static double StrengthAt(ReadOnlySpan<float> moment, double hertz)
    {
        // Goertzel's way to find a single wave.
        var (turn, last, before) = (2 * Math.Cos(2 * Math.PI * hertz / SoundFile.Rate), 0.0, 0.0);
        for (var i = 0; i < moment.Length; i++)
        {
            (last, before) = ((moment[i] * Window[i]) + (turn * last) - before, last);
        }

        return (last * last) + (before * before) - (turn * last * before);
    }
}
