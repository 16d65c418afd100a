using ContentPack.Building;
using Microsoft.ML.OnnxRuntime;

namespace ContentPack.Recorder.Voice;

/// <summary>
/// The neural voice: turns the signs of sounds into samples. It decides how long each sound is held and on which note, unless
/// it is told.
/// </summary>
internal sealed class VoiceModel : IDisposable
{
    public const int Rate = 24000;

    /// <summary>Samples; the model counts in these.</summary>
    public const int Frame = 600;

    /// <summary>It says a sound this much earlier than it counts.</summary>
    public const int Early = 4 * Frame;

    private const string CastFile = "tools/recorder/voice/cast.json";
    private const int StyleWidth = 256;

    private static readonly float[] AsItLikes = [0];

    private readonly InferenceSession _session;
    private readonly Dictionary<char, long> _signs;
    private readonly Dictionary<string, Manner> _cast;
    private readonly Dictionary<string, float[]> _styles = [];

    public VoiceModel(Sources sources)
    {
        var folder = sources.PathOf("tools/recorder/model");
        _signs = sources.Read<Dictionary<string, long>>("tools/recorder/voice/signs.json").Where(static sign => sign.Key.Length == 1).ToDictionary(static sign => sign.Key[0], static sign => sign.Value);
        _cast = sources.Read<Dictionary<string, Manner>>(CastFile);
        foreach (var style in _cast.Values.Select(static manner => manner.Style).Distinct())
        {
            var bytes = File.ReadAllBytes(Path.Combine(folder, $"{style}.bin"));
            var values = _styles[style] = new float[bytes.Length / sizeof(float)];
            Buffer.BlockCopy(bytes, 0, values, 0, bytes.Length);
        }

        // Many lines are spoken at once; one thread each is the quickest.
        using var options = new SessionOptions { IntraOpNumThreads = 1, InterOpNumThreads = 1 };
        Kivo.Hearing.Privacy.Keep();
        _session = new InferenceSession(Path.Combine(folder, "speaker.onnx"), options);
    }

    /// <summary>How somebody speaks.</summary>
    /// <exception cref="SourceException">Nobody of the cast is called so.</exception>
    public Manner MannerOf(string speaker) => _cast.GetValueOrDefault(speaker) ??
                                              throw new SourceException($"content/{CastFile}", $"\"{speaker}\"", "nobody of the cast is called so");

    /// <summary>Without the signs that the model doesn't know.</summary>
    public string Clean(string sounds) => string.Concat(sounds.Where(_signs.ContainsKey));

    /// <param name="sounds">A sign for each sound, with stops and spaces.</param>
    /// <param name="style">A voice of the cast.</param>
    /// <param name="speed">1 is the model's own.</param>
    /// <param name="lengths">In frames, for each sign and for the silence before and after. 0: as the model likes.</param>
    /// <param name="notes">In Hz, two for each frame.</param>
    /// <param name="longer">In the manner of a text that has so many sounds more: calmer.</param>
    public Utterance Speak(string sounds, string style, float speed, float[] lengths, float[]? notes = null, int longer = 0)
    {
        long[] signs = [0, .. sounds.Select(sound => _signs[sound]), 0];
        var styles = _styles[style];
        var row = Math.Min(sounds.Length + longer, styles.Length / StyleWidth) - 1;
        using var signsValue = OrtValue.CreateTensorValueFromMemory(signs, [1, signs.Length]);
        using var styleValue = OrtValue.CreateTensorValueFromMemory(styles.AsSpan(row * StyleWidth, StyleWidth).ToArray(), [1, StyleWidth]);
        using var speedValue = OrtValue.CreateTensorValueFromMemory(new[] { speed }, [1]);
        using var lengthsValue = OrtValue.CreateTensorValueFromMemory(lengths, [1, lengths.Length]);
        using var notesValue = OrtValue.CreateTensorValueFromMemory(notes ?? AsItLikes, [1, (notes ?? AsItLikes).Length]);
        using var options = new RunOptions();
        using var results = _session.Run(
            options,
            ["tokens", "style", "speed", "lengths", "notes"],
            [signsValue, styleValue, speedValue, lengthsValue, notesValue],
            ["audio", "lengths_used", "notes_used"]);
        return new Utterance(ValuesOf(results[0]), ValuesOf(results[1]), ValuesOf(results[2]));
    }

    public void Dispose() => _session.Dispose();

    private static float[] ValuesOf(OrtValue value) => value.GetTensorDataAsSpan<float>().ToArray();
}
