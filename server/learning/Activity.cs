using Google.Protobuf;

namespace Kivo.Server.Learning;

internal sealed class Activity(int id, ActivityFile file)
{
    private readonly Lazy<IMessage> _content = new(() => ActivityKinds.Read(id, file));

    public int Id => id;

    public string Type => file.Type;

    public string Subtype => file.Subtype;

    public bool NeedsMicrophone => file.Microphone;

    public string Title => file.Title;

    public int Version => file.Version;

    /// <summary>The message of the activity's own kind.</summary>
    public IMessage Content => _content.Value;
}
