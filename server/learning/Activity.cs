using Google.Protobuf;
using Kivo.Rules;

namespace Kivo.Server.Learning;

/// <summary>One activity, from activities/NUMBER.json.</summary>
internal sealed class Activity
{
    private readonly Lazy<IMessage> _content;

    private Activity(int id, PackEntry entry)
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

    private Activity(int id, string type, ContentPackException damage)
    {
        (Id, Type, Subtype, Title, Version, Damage) = (id, type, "", "", 1, damage);
        _content = new(() => throw damage);
    }

    public int Id { get; }

    /// <summary>When its file was written.</summary>
    public required DateTime Written { get; init; }

    public string Type { get; }

    public string Subtype { get; }

    public bool NeedsMicrophone { get; }

    public string Title { get; }

    public int Version { get; }

    /// <summary>Why nobody can play it; null for all that are whole as far as that is known before they are opened.</summary>
    public ContentPackException? Damage { get; }

    /// <summary>The message of the activity's own kind, read when the activity is first opened.</summary>
    public IMessage Content => _content.Value;

    public static Activity Read(string folder, int id)
    {
        var written = WrittenAt(folder, id);
        try
        {
            var activity = PackReader.Read(folder, FileOf(id), entry => new Activity(id, entry) { Written = written });
            return ActivityKinds.Contains(activity.Type)
                ? activity
                : throw new ContentPackException(FileOf(id), $"there is no type \"{activity.Type}\".");
        }
        catch (ContentPackException e)
        {
            return Damaged(folder, id, e);
        }
    }

    /// <summary>Keeps its place in the lesson: the game passes over what can't be played, and all others stay within reach.</summary>
    public static Activity Damaged(string folder, int id, ContentPackException damage) =>
        new(id, GuessType(folder, id), damage) { Written = WrittenAt(folder, id) };

    public static DateTime WrittenAt(string folder, int id) => File.GetLastWriteTimeUtc(Path.Combine(folder, FileOf(id)));

    public static string FileOf(int id) => $"activities/{id}.json";

    /// <summary>
    /// The kind stands in the first line, which outlives most damage. Otherwise any will do: it only has to be one that the
    /// game opens, to find that this activity can't be played.
    /// </summary>
    private static string GuessType(string folder, int id)
    {
        var file = Path.Combine(folder, FileOf(id));
        var text = File.Exists(file) ? File.ReadAllText(file) : "";
        return ActivityKinds.All.Where(kind => text.Contains($"\"{kind}\"", StringComparison.Ordinal))
            .MinBy(kind => text.IndexOf($"\"{kind}\"", StringComparison.Ordinal)) ?? ActivityKinds.All.First();
    }

    private IMessage ReadContent(string json)
    {
        try
        {
            var content = ContentText.Read(json, ActivityKinds.Find(Type)!, "content."); // Looked up when the activity was read.
            // Every kind begins with these three.
            Set(content, "activity_id", Id);
            Set(content, "activity_type", Type);
            Set(content, "version", Version);
            return ContentRules.FindFaults(content).FirstOrDefault() is { } fault
                ? throw new ContentPackException(FileOf(Id), fault)
                : content;
        }
        catch (UnreadableEntryException e)
        {
            throw new ContentPackException(FileOf(Id), $"this is no {Type} content: {e.Message}");
        }
    }

    private static void Set(IMessage content, string field, object value) =>
        content.Descriptor.FindFieldByName(field).Accessor.SetValue(content, value);
}
