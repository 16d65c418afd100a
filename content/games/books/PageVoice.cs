using System.Globalization;
using ContentPack.Building;
using Zerin.Engine;

namespace ContentPack.Games.Books;

/// <summary>The recording of two pages. It begins with the time that the pages take to turn.</summary>
public sealed class PageVoice
{
    /// <summary>A book begins a voice only when its page has turned, at that moment of the recording.</summary>
    public const double Lead = 0.7;

    // How long a word is said that nothing follows at once.
    private const double LongestWord = 0.9;
    private const double ShortestWord = 0.22;
    private const double SecondsALetter = 0.075;

    private readonly string _file;
    private readonly string _text;
    private readonly double _lead;

    // Unpacking all recordings of all books takes seconds, and is needed only for what has changed.
    private readonly Lazy<(double Seconds, IReadOnlyList<SpokenWord> Words)> _heard;

    /// <param name="text">Only where the recording doesn't tell its words.</param>
    /// <param name="lead">0 for what is heard without a turn before.</param>
    public PageVoice(string file, string text, double lead = Lead)
    {
        (_file, _text, _lead) = (file, text, lead);
        _heard = new(Hear);
        Recipe = $"{text} {lead} {Product.HashOf(File.ReadAllBytes(file))}";
    }

    public double Seconds => _heard.Value.Seconds + _lead;

    /// <summary>Another recording has another one.</summary>
    public string Recipe { get; }

    /// <summary>A short text that changes with the recording.</summary>
    public string Version => Product.HashOf(System.Text.Encoding.UTF8.GetBytes(Recipe))[..16];

    private IReadOnlyList<SpokenWord> Words => _heard.Value.Words;

    /// <summary>From when to when the word is said, in seconds of this recording. Unknown for what nobody has recorded yet.</summary>
    public (double Start, double End)? WordAt(int number)
    {
        if (number < 0 || number >= Words.Count)
        {
            return null;
        }

        var start = Words[number].Second + _lead;
        var next = number + 1 < Words.Count ? Words[number + 1].Second + _lead : Seconds;
        var usual = Math.Clamp(Words[number].Text.Length * SecondsALetter, ShortestWord, LongestWord);
        return (start, Math.Min(next, start + usual));
    }

    public Product Write(string path) => new(path, Recipe, Delay);

    private (double Seconds, IReadOnlyList<SpokenWord> Words) Hear()
    {
        using var clip = AudioClip.Decode(Path.GetFileName(_file), File.ReadAllBytes(_file)) ?? throw new SourceException(_file, "", "this is no sound");
        var samples = new float[(int)(clip.Length * clip.SampleRate) * clip.Channels];
        clip.ReadSamples(samples);
        var faint = samples.Select(MathF.Abs).DefaultIfEmpty(0).Max() * 0.03f;
        return (clip.Length, [.. clip.Words.Select(word => word with { Second = FindSound(samples, clip.SampleRate * clip.Channels, word.Second, faint) })]);
    }

    private byte[] Delay()
    {
        var moments = string.Join(' ', Words.Select(word => (word.Second + _lead).ToString("0.00", CultureInfo.InvariantCulture)));
        return Pause.Before(File.ReadAllBytes(_file), _lead, $"title={_text}", $"moments={moments}");
    }

    /// <summary>The lips close for a "p" some time before it is heard.</summary>
    private static float FindSound(float[] samples, int samplesASecond, float second, float faint)
    {
        const float Near = 0.05f;
        const float LongestSilence = 0.12f;
        var first = Math.Max(0, (int)((second - Near) * samplesASecond));
        var last = Math.Min(samples.Length, (int)((second + LongestSilence) * samplesASecond));
        for (var i = first; i < last; i++)
        {
            if (MathF.Abs(samples[i]) > faint)
            {
                return Math.Max(second, i / (float)samplesASecond);
            }
        }

        return second;
    }
}
