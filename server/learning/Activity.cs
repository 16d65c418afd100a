using Google.Protobuf;
using Kivo.Rules;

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
        _content = new Lazy<IMessage>(() => ReadContent(content));
    }

    public int Id { get; }

    /// <summary>When its file was written.</summary>
    public required DateTime Written { get; init; }

    public string Type { get; }

    public string Subtype { get; }

    public bool NeedsMicrophone { get; }

    public string Title { get; }

    public int Version { get; }

    /// <summary>The message of the activity's own kind, read when the activity is first opened.</summary>
    public IMessage Content => _content.Value;

    public static Activity Read(string folder, int id)
    {
        var written = WrittenAt(folder, id);
        var activity = Entry.ReadFile(folder, FileOf(id), entry => new Activity(id, entry) { Written = written });
        return ActivityKinds.Contains(activity.Type)
            ? activity
            : throw new ContentPackException(FileOf(id), $"there is no type \"{activity.Type}\".");
    }

    public static DateTime WrittenAt(string folder, int id) => File.GetLastWriteTimeUtc(Path.Combine(folder, FileOf(id)));

    public static string FileOf(int id) => $"activities/{id}.json";

    private IMessage ReadContent(string json)
    {
        try
        {
            var content = JsonParser.Default.Parse(json, ActivityKinds.Find(Type)); // looked up when the activity was read
            // Every kind begins with these three.
            Set(content, "activity_id", Id);
            Set(content, "activity_type", Type);
            Set(content, "version", Version);
            return ContentRules.FindFaults(content).FirstOrDefault() is { } fault
                ? throw new ContentPackException(FileOf(Id), fault)
                : content;
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException)
        {
            throw new ContentPackException(FileOf(Id), $"this is no {Type} content: {e.Message}");
        }
    }

    private static void Set(IMessage content, string field, object value) =>
        content.Descriptor.FindFieldByName(field).Accessor.SetValue(content, value);
}
