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

    /// <summary>Only the sounds of letters need it.</summary>
    private readonly Lazy<InferenceSession> _jointed;
    private readonly Dictionary<char, long> _signs;
    private readonly Dictionary<string, Manner> _cast;
    private readonly Dictionary<string, float[]> _styles = [];

    public VoiceModel(Sources sources)
    {
        var folder = sources.PathOf("tools/recorder/model");
        _signs = sources.Read<Dictionary<string, long>>("tools/recorder/voice/signs.json")
            .Where(static sign => sign.Key.Length == 1).ToDictionary(static sign => sign.Key[0], static sign => sign.Value);
        _cast = sources.Read<Dictionary<string, Manner>>(CastFile);
        foreach (var style in _cast.Values.Select(static manner => manner.Style).Distinct())
        {
            var bytes = File.ReadAllBytes(Path.Combine(folder, $"{style}.bin"));
            var values = _styles[style] = new float[bytes.Length / sizeof(float)];
            Buffer.BlockCopy(bytes, 0, values, 0, bytes.Length);
        }

        Kivo.Hearing.Privacy.Keep();
        var file = Path.Combine(folder, "speaker.onnx");
        _session = Open(File.ReadAllBytes(file));
        _jointed = new(() => Open(JointedModel.Read(file)));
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
        using var results = Run(_session, sounds, style, speed, lengths, notes ?? AsItLikes, longer);
        return new Utterance(ValuesOf(results[0]), ValuesOf(results[1]), ValuesOf(results[2]));
    }

    /// <summary>Says the same once more, but stays in some shapes of the mouth for longer.</summary>
    /// <param name="said">Its lengths and notes are kept.</param>
    /// <param name="places">For each 80th of a second the shape that is heard then: two for each frame of what was said, and anything between them.</param>
    /// <returns>Samples, half a frame for each place.</returns>
    public float[] Hold(string sounds, string style, float speed, Utterance said, float[] places)
    {
        var shapes = said.Notes.Length;
        var joint = new float[shapes * places.Length];
        for (var i = 0; i < places.Length; i++)
        {
            var place = Math.Clamp(places[i], 0, shapes - 1.001f);
            var part = place - (int)place;
            joint[((int)place * places.Length) + i] = 1 - part;
            joint[(((int)place + 1) * places.Length) + i] = part;
        }

        using var value = OrtValue.CreateTensorValueFromMemory(joint, [shapes, places.Length]);
        using var results = Run(_jointed.Value, sounds, style, speed, said.Lengths, said.Notes, 0, value);
        return ValuesOf(results[0]);
    }

    public void Dispose()
    {
        _session.Dispose();
        if (_jointed.IsValueCreated)
        {
            _jointed.Value.Dispose();
        }
    }

    private static InferenceSession Open(byte[] model)
    {
        // Many lines are spoken at once; one thread each is the quickest.
        using var options = new SessionOptions { IntraOpNumThreads = 1, InterOpNumThreads = 1 };
        return new InferenceSession(model, options);
    }

    private IDisposableReadOnlyCollection<OrtValue> Run(
        InferenceSession session, string sounds, string style, float speed, float[] lengths, float[] notes, int longer, OrtValue? joint = null)
    {
        long[] signs = [0, .. sounds.Select(sound => _signs[sound]), 0];
        var styles = _styles[style];
        var row = Math.Min(sounds.Length + longer, styles.Length / StyleWidth) - 1;
        using var signsValue = OrtValue.CreateTensorValueFromMemory(signs, [1, signs.Length]);
        using var styleValue = OrtValue.CreateTensorValueFromMemory(styles.AsSpan(row * StyleWidth, StyleWidth).ToArray(), [1, StyleWidth]);
        using var speedValue = OrtValue.CreateTensorValueFromMemory(new[] { speed }, [1]);
        using var lengthsValue = OrtValue.CreateTensorValueFromMemory(lengths, [1, lengths.Length]);
        using var notesValue = OrtValue.CreateTensorValueFromMemory(notes, [1, notes.Length]);
        using var options = new RunOptions();
        return session.Run(
            options,
            ["tokens", "style", "speed", "lengths", "notes", .. joint is null ? (string[])[] : [JointedModel.Joint]],
            [signsValue, styleValue, speedValue, lengthsValue, notesValue, .. joint is null ? (OrtValue[])[] : [joint]],
            ["audio", "lengths_used", "notes_used"]);
    }

    private static float[] ValuesOf(OrtValue value) => value.GetTensorDataAsSpan<float>().ToArray();
}
