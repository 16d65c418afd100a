using System.Text;
using ContentPack.Building;
using Google.Protobuf;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Activities;

/// <summary>What every activity brings along: its data, its catalog and its picture on the path.</summary>
public static class ActivityFile
{
    /// <summary>Holds the catalogs of all activities, a folder of its own for each, and the voices that they share.</summary>
    public const string Folder = $"content/activities/{CatalogSheet.Edition}";

    private static readonly JsonFormatter Formatter = new(JsonFormatter.Settings.Default.WithPreserveProtoFieldNames(true));

    /// <summary>
    /// Three stars from 90 percent, two from 60 and one from 30. The numbers are a little lower: a share of five or ten words
    /// would meet 0.6 exactly, and whether it reaches it then depends on how a game counts.
    /// </summary>
    public static LpActivityV2.ActivityScoring Scoring => new()
    {
        TicketingLevel = LpActivityV2.TicketingLevel.High,
        GameMode = LpActivityV2.GameMode.Normal,
        StarsEarned =
        {
            new LpActivityV2.StarInfo { Minimum = 0.89f, Stars = 3 },
            new LpActivityV2.StarInfo { Minimum = 0.59f, Stars = 2 },
            new LpActivityV2.StarInfo { Minimum = 0.29f, Stars = 1 },
            new LpActivityV2.StarInfo(),
        },
    };

    public static LpActivityV2.CatalogPaths CatalogOf(int id) =>
        new() { Activity = $"/content/activities/{{{{version}}}}/{{{{platform}}}}/{id}.json" };

    public static CatalogSheet SheetOf(int id) => new(Folder, $"{id}");

    /// <summary>The file that the service reads.</summary>
    public static Product Write(int id, string type, string title, IMessage content) => Product.Text(PathOf(id), Text(type, title, content));

    /// <summary>The same for a content that takes long to make. Its recipe is the text of everything that goes into the content.</summary>
    public static Product Write(int id, string type, string title, string recipe, Func<IMessage> content) =>
        new(PathOf(id), $"{type} {title} {recipe}", () => Encoding.UTF8.GetBytes(Text(type, title, content())));

    /// <summary>As the service reads it.</summary>
    public static JToken Json(IMessage message) => JToken.Parse(Formatter.Format(message));

    private static string PathOf(int id) => $"activities/{id}.json";

    private static string Text(string type, string title, IMessage content) =>
        $$"""{"type": {{JsonConvert.ToString(type)}}, "title": {{JsonConvert.ToString(title)}}, "content": {{Formatter.Format(content)}}}""";
}
