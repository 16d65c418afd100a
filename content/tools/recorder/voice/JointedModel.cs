using System.Text;

namespace ContentPack.Recorder.Voice;

/// <summary>
/// The voice's model, with a joint between its two halves. The mouth makes a shape for each moment of a text, the throat turns
/// the shapes and a tune into sound. At the joint a matrix tells which shapes the throat gets, and for how long: so a sound is
/// held as a singer holds it. The file stays as it is; the joint is added while it is read.
/// </summary>
internal static class JointedModel
{
    /// <summary>The matrix: a row for each shape of the mouth, a column for each that the throat gets.</summary>
    public const string Joint = "joint";

    private const string Shapes = "/decoder/decoder/decode.3/Div_4_output_0";
    private const string Tune = "/decoder/decoder/Unsqueeze_output_0";

    // Numbers of fields in the model's format. All that is used here has a length before it.
    private const int GraphOfModel = 7;
    private const int NodeOfGraph = 1;
    private const int InputOfGraph = 11;
    private const int InputOfNode = 1;
    private const int OutputOfNode = 2;
    private const int KindOfNode = 4;

    /// <summary>A tensor of floats, of any shape.</summary>
    private static readonly byte[] Floats = Field(2, Field(1, [0x08, 1]));

    public static byte[] Read(string file)
    {
        var model = File.ReadAllBytes(file);

        // The throat reads the shapes in one place. The tune is read by the mouth, too; the throat's place has no second input.
        Lead(model, Field(InputOfNode, Shapes));
        Lead(model, [.. Field(InputOfNode, Tune), .. Field(InputOfNode, "")]);

        // What follows a model is read as a part of it.
        return [.. model, .. Field(GraphOfModel, [.. Multiply(Shapes), .. Multiply(Tune), .. Field(InputOfGraph, [.. Field(1, Joint), .. Floats])])];
    }

    /// <summary>The name behind the joint. It is as long as the one before it, so that nothing else in the file moves.</summary>
    private static string Behind(string name) => $"{name[..^1]}j";

    private static void Lead(byte[] model, byte[] reader)
    {
        var at = model.AsSpan().IndexOf(reader);
        if (at < 0)
        {
            throw new InvalidDataException("The voice's model has no place for a joint: it isn't the one that the recorder knows.");
        }

        var end = reader.AsSpan().LastIndexOf((byte)'0');
        model[at + end] = (byte)'j';
    }

    private static byte[] Multiply(string name) =>
        Field(NodeOfGraph, [.. Field(InputOfNode, name), .. Field(InputOfNode, Joint), .. Field(OutputOfNode, Behind(name)), .. Field(KindOfNode, "MatMul")]);

    private static byte[] Field(int number, string text) => Field(number, Encoding.ASCII.GetBytes(text));

    private static byte[] Field(int number, byte[] value)
    {
        var field = new List<byte> { (byte)((number << 3) | 2) };
        var length = value.Length;
        for (; length > 127; length >>= 7)
        {
            field.Add((byte)(length | 128));
        }

        return [.. field, (byte)length, .. value];
    }
}
