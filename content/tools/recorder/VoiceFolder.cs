using ContentPack.Building;

namespace ContentPack.Recorder;

/// <summary>
/// The folder with the voice, too large for the repository: "model/", and perhaps "lines.tsv" with lines that were recorded
/// before (speaker, text, file below "lines/").
/// </summary>
internal sealed class VoiceFolder
{
    private const string Setting = "KIVO_VOICES";

    private readonly Dictionary<(string Speaker, string Text), string> _lines = [];

    private VoiceFolder(string folder)
    {
        Model = Path.Combine(folder, "model");
        var list = Path.Combine(folder, "lines.tsv");
        foreach (var line in (File.Exists(list) ? File.ReadLines(list) : []).Skip(1).Select(static line => line.Split('\t')))
        {
            _lines[(line[0], line[1])] = Path.Combine(folder, "lines", line[2]);
        }
    }

    public string Model { get; }

    /// <exception cref="SourceException">There is no voice.</exception>
    public static VoiceFolder Find(Sources sources)
    {
        var folder = Environment.GetEnvironmentVariable(Setting) ?? Path.GetFullPath(Path.Combine(sources.Folder, "..", "..", "shared", "voices"));
        return File.Exists(Path.Combine(folder, "model", "speaker.onnx"))
            ? new VoiceFolder(folder)
            : throw new SourceException(folder, "", $"the voice isn't here; {Setting} names its folder, and content/README.md tells how to make it");
    }

    public string? FindRecording(string speaker, string text) => _lines.GetValueOrDefault((speaker, text)) is { } file && File.Exists(file) ? file : null;
}
