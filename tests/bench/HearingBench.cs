/*
 * Judges the same recordings as they are and with two strengths of noise, and prints for each how
 * many words are graded as they should be. The cases come from a table that names a recording, a
 * word and whether it is said there. Opening and the first judgement are timed apart from the
 * rest, and the growth in memory is printed last.
 */
using System.Diagnostics;
using Kivo.Hearing;

namespace Zerin.Engine.Bench;

/// <summary>How well the game hears children, on the recordings of the service's tests: as they are, and in a noisy room.</summary>
internal static class HearingBench
{
    /// <summary>
    /// Infinity stands for no noise: 10 to the power of minus infinity is 0, so AddNoise leaves the
    /// samples as they are.
    /// </summary>
    private static readonly double[] RoomsDecibels = [double.PositiveInfinity, 20, 10];

    public static void Run()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "hearing-cases");
        var cases = File.ReadLines(Path.Combine(folder, "cases.tsv")).Skip(1).Select(static line => line.Split('\t'))
            .Select(static cells => (File: cells[0], Word: cells[1], IsSaid: cells[2] != "other")).ToArray();
        // Several cases can ask about one recording, which is read once.
        var recordings = cases.Select(static asked => asked.File).Distinct()
            .ToDictionary(static file => file, file => Wave.Read(File.ReadAllBytes(Path.Combine(folder, file))));

        using var process = Process.GetCurrentProcess();
        var before = process.WorkingSet64;
        var begun = Stopwatch.GetTimestamp();
        using var hearing = new WordHearing(WordHearing.UsualFolder);
        // What is only made ready at the first judgement thus counts as opening, not as part of
        // the first room.
        hearing.Judge(recordings.Values.First(), ["one"]);
        var opened = Stopwatch.GetElapsedTime(begun);
        foreach (var decibels in RoomsDecibels)
        {
            begun = Stopwatch.GetTimestamp();
            // Adding the noise is within the measured time.
            var grades = cases.Select(asked => (asked.IsSaid, hearing.Judge(AddNoise(recordings[asked.File], decibels), [asked.Word])!.Grade)).ToArray();
            var each = Stopwatch.GetElapsedTime(begun) / cases.Length;
            var (said, other) = (grades.Where(static grade => grade.IsSaid).ToArray(), grades.Where(static grade => !grade.IsSaid).ToArray());
            Console.WriteLine(FormattableString.Invariant(
                $"{(double.IsFinite(decibels) ? $"noise at {decibels} dB" : "as recorded"),-15} {Share(said, Grade.Right)} right, {Share(said, Grade.Right, Grade.Nearly)} accepted of {said.Length}; {Share(other, Grade.Other)} refused of {other.Length}; {each.TotalMilliseconds:0} ms each"));
        }

        // A Process keeps the figures it has read, so without this the memory would seem not to
        // have grown.
        process.Refresh();
        Console.WriteLine(FormattableString.Invariant($"Ready after {opened.TotalMilliseconds:0} ms, with {(process.WorkingSet64 - before) / 1024 / 1024} MB more"));
    }

    private static string Share((bool IsSaid, Grade Grade)[] grades, params Grade[] counted) =>
        FormattableString.Invariant($"{100.0 * grades.Count(grade => counted.Contains(grade.Grade)) / grades.Length:0} %");

    /// <param name="decibels">How much louder the voice is than the room.</param>
    private static float[] AddNoise(float[] samples, double decibels)
    {
        // The same seed for each recording, so that two runs hear the same noise.
        var dice = new Random(1);
        var loudness = Math.Sqrt(samples.Average(static sample => (double)sample * sample));
        // Even noise between -a and a has an effective loudness of a / √3, hence the root. A voice
        // of 0.1 at 20 dB gets a = 0.0173, which is noise of 0.01, a tenth of the voice.
        var noise = (float)(loudness * Math.Pow(10, -decibels / 20) * Math.Sqrt(3));
        return [.. samples.Select(sample => sample + (noise * ((2 * dice.NextSingle()) - 1)))];
    }
}
