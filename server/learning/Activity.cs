using Google.Protobuf;

namespace Kivo.Server.Learning;

/// <summary>One activity, from activities/NUMBER.json.</summary>
internal sealed class Activity
{
    private readonly Lazy<IMessage> _content;

    private Activity(int id, Entry entry)
    {
        Id = id;
        Type = entry.Text("type");
        Subtype = entry.Text("subtype", "");
        NeedsMicrophone = entry.Flag("microphone");
        Title = entry.Text("title");
        Version = entry.Number("version", 1);
        var content = entry.Raw("content");
        _content = new Lazy<IMessage>(() => ActivityKinds.Read(this, content));
    }

    public int Id { get; }

    public string Type { get; }

    public string Subtype { get; }

    public bool NeedsMicrophone { get; }

    public string Title { get; }

    public int Version { get; }

    /// <summary>The message of the activity's own kind, read when the activity is first opened.</summary>
    public IMessage Content => _content.Value;

    public static Activity Read(string folder, int id)
    {
        var activity = Entry.ReadFile(folder, FileOf(id), entry => new Activity(id, entry));
        return ActivityKinds.Contains(activity.Type)
            ? activity
            : throw new ContentPackException(FileOf(id), $"there is no type \"{activity.Type}\".");
    }

    public static string FileOf(int id) => $"activities/{id}.json";
}
