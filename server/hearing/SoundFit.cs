namespace Kivo.Hearing;

/// <summary>Compares what was heard with what might have been said. A way to say something is a row of sounds by their number.</summary>
internal sealed class SoundFit
{
    private const int Silence = 0;

    // Within a word it is hardly ever quiet for so long.
    private const int StepsOfPause = 8;
    private const int StepsAroundPart = 5;

    // How much the model may be in doubt, for each step. Short words have some more.
    private const double MostDoubt = 0.17;
    private const int StepsOfMoreDoubt = 20;

    private readonly float[][] _steps;
    private readonly bool[] _isQuiet;
    private readonly int[] _likeliest;
    private readonly double _best;

    /// <param name="steps">For each the logarithm of each sound's probability.</param>
    /// <param name="isQuiet">Whether nobody speaks in it.</param>
    public SoundFit(float[][] steps, bool[] isQuiet)
    {
        (_steps, _isQuiet) = (steps, isQuiet);
        _best = steps.Sum(static step => (double)step.Max());
        _likeliest = [.. steps.Select(static step => Array.IndexOf(step, step.Max()))];
        Reading = new([.. _likeliest.Where((sound, i) => sound != Silence && (i == 0 || _likeliest[i - 1] != sound))]);
    }

    public Reading Reading { get; }

    /// <summary>Whether it can be anything: of laughter the model knows hardly a sound, so each word fits somewhat.</summary>
    public bool IsVague
    {
        get
        {
            var loud = _steps.Where((_, step) => !_isQuiet[step]).ToArray();
            return -loud.Sum(static step => (double)step.Max()) > MostDoubt * (loud.Length + StepsOfMoreDoubt);
        }
    }

    /// <summary>What was said between two pauses, each by itself. Where there is none, a click after the word may be left out.</summary>
    public IEnumerable<SoundFit> Parts()
    {
        var said = Enumerable.Range(0, _steps.Length).Where(step => _likeliest[step] != Silence).ToArray();
        int[] starts = [.. said.Where((step, i) => i == 0 || IsPauseWithin(said[i - 1], step))];
        if (starts.Length > 1)
        {
            return starts.Zip([.. starts.Skip(1), _steps.Length], (from, next) => Part(from, said.Last(step => step < next)));
        }

        var loud = said.Where(step => !IsQuiet(step - StepsAroundPart, step + StepsOfPause)).ToArray();
        return loud.Length > 0 && loud.Length < said.Length ? [Part(loud[0], loud[^1])] : [];

        SoundFit Part(int first, int last)
        {
            var (from, to) = (Math.Max(0, first - StepsAroundPart), Math.Min(_steps.Length, last + StepsAroundPart));
            return new(_steps[from..to], _isQuiet[from..to]);
        }

        bool IsPauseWithin(int from, int to) =>
            Enumerable.Range(from, Math.Max(0, to - from - StepsOfPause + 1)).Any(step => IsQuiet(step, step + StepsOfPause));

        bool IsQuiet(int from, int to) => !_isQuiet.AsSpan(Math.Max(0, from)..Math.Min(_isQuiet.Length, to)).Contains(false);
    }

    /// <summary>The best of some ways. Those that are too long to fit in are left out.</summary>
    /// <param name="opening">Comes before each. "It's a" is easily right, and must not make up for a wrong word after it.</param>
    /// <param name="times">How often all of it is said.</param>
    public Fit Best(IEnumerable<int[]> ways, int[]? opening = null, int times = 1)
    {
        var top = new Fit(-99, -999, 1);
        foreach (var way in ways)
        {
            var said = Pronunciations.Repeat(opening ?? [], way, times);
            if (2 * said.Length < _steps.Length)
            {
                var loss = Likelihood(said) - _best;
                var fit = new Fit(loss / ((times * way.Length) + 1), loss, said.Length);
                top = fit.Mark > top.Mark ? fit : top;
            }
        }

        return top;
    }

    /// <summary>
    /// The same for some sounds of a sentence alone: "it's a" is easily right, and must not make up for a wrong word after it.
    /// </summary>
    public double MarkOfPart(int[] way, Range part)
    {
        var states = StatesOf(way);
        var from = new int[_steps.Length, states.Length];
        var now = Start(states);
        for (var step = 1; step < _steps.Length; step++)
        {
            var then = now;
            now = new double[states.Length];
            for (var s = 0; s < states.Length; s++)
            {
                var origin = s;
                if (s >= 1 && then[s - 1] > then[origin])
                {
                    origin = s - 1;
                }

                if (CanLeap(states, s) && then[s - 2] > then[origin])
                {
                    origin = s - 2;
                }

                from[step, s] = origin;
                now[s] = then[origin] + _steps[step][states[s]];
            }
        }

        var (first, length) = part.GetOffsetAndLength(way.Length);
        var (loss, state) = (0.0, now[^2] > now[^1] ? states.Length - 2 : states.Length - 1);
        for (var step = _steps.Length - 1; step >= 0; step--)
        {
            if (state > 2 * first && state <= 2 * (first + length))
            {
                loss += _steps[step][states[state]] - _steps[step].Max();
            }

            state = from[step, state];
        }

        return loss / (length + 1);
    }

    /// <summary>That the recording says exactly these sounds, over all ways to spread them over time.</summary>
    private double Likelihood(int[] way)
    {
        var states = StatesOf(way);
        var (then, now) = (new double[states.Length], Start(states));
        foreach (var step in _steps.Skip(1))
        {
            (then, now) = (now, then);
            for (var s = 0; s < states.Length; s++)
            {
                var total = then[s];
                if (s >= 1)
                {
                    total = AddLogs(total, then[s - 1]);
                }

                if (CanLeap(states, s))
                {
                    total = AddLogs(total, then[s - 2]);
                }

                now[s] = total + step[states[s]];
            }
        }

        return AddLogs(now[^1], now[^2]);
    }

    /// <summary>Silence may lie before, between and after the sounds.</summary>
    private static int[] StatesOf(int[] way)
    {
        var states = new int[(2 * way.Length) + 1];
        for (var i = 0; i < way.Length; i++)
        {
            states[(2 * i) + 1] = way[i];
        }

        return states;
    }

    private double[] Start(int[] states)
    {
        var start = new double[states.Length];
        Array.Fill(start, double.NegativeInfinity);
        (start[0], start[1]) = (_steps[0][Silence], _steps[0][states[1]]);
        return start;
    }

    /// <summary>From sound to sound without silence, unless it is the same one twice.</summary>
    private static bool CanLeap(int[] states, int s) => s >= 2 && states[s] != Silence && states[s] != states[s - 2];

    private static double AddLogs(double a, double b)
    {
        var (large, small) = a > b ? (a, b) : (b, a);
        return double.IsNegativeInfinity(small) ? large : large + Math.Log(1 + Math.Exp(small - large));
    }

    /// <param name="Mark">The loss for each sound.</param>
    /// <param name="Loss">How much less likely it is than whatever fits best.</param>
    /// <param name="Sounds">How many there are.</param>
    internal readonly record struct Fit(double Mark, double Loss, int Sounds);
}
