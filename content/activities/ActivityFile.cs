using System.Text;
using ContentPack.Building;
using Google.Protobuf;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Activities;

/// <summary>What every activity brings along: its data, its catalog and its picture on the path.</summary>
public static class ActivityFile
{
    private static readonly JsonFormatter Formatter = new(JsonFormatter.Settings.Default.WithPreserveProtoFieldNames(true));

    /// <summary>Three stars from 90 percent, as the games count them.</summary>
    public static LpActivityV2.ActivityScoring Scoring => new()
    {
        TicketingLevel = LpActivityV2.TicketingLevel.High,
        GameMode = LpActivityV2.GameMode.Normal,
        StarsEarned =
        {
            new LpActivityV2.StarInfo { Minimum = 0.9f, Stars = 3 },
            new LpActivityV2.StarInfo { Minimum = 0.6f, Stars = 2 },
            new LpActivityV2.StarInfo { Minimum = 0.3f, Stars = 1 },
            new LpActivityV2.StarInfo(),
        },
    };

    public static LpActivityV2.CatalogPaths CatalogOf(int id) =>
        new() { Activity = $"/content/activities/{id}/{{{{version}}}}/{{{{platform}}}}/catalog.json" };

    public static CatalogSheet SheetOf(int id) => new($"content/activities/{id}/{CatalogSheet.Edition}");

    /// <summary>The file that the service reads.</summary>
    public static Product Write(int id, string type, string title, IMessage content) => Write(id, type, title, $"{content}", () => content);

    /// <summary>The same for a content that takes long to make. Its recipe is the text of everything that goes into the content.</summary>
    public static Product Write(int id, string type, string title, string recipe, Func<IMessage> content) =>
        new($"activities/{id}.json", $"{type} {title} {recipe}", () => Encoding.UTF8.GetBytes(new JObject
        {
            ["type"] = type,
            ["title"] = title,
            ["content"] = JToken.Parse(Formatter.Format(content())),
        }.ToString(Formatting.Indented)));
}
