using Google.Protobuf;
using Kivo.Rules;
using Newtonsoft.Json.Linq;

namespace ContentPack.Rules;

/// <summary>Each activity keeps the rules that the service and the game apply, too.</summary>
public sealed class ActivitiesCanBePlayed : IRule
{
    // Whether a name is known to its kind is no question here: the maker wrote them from the message itself.
    private static readonly JsonParser Parser = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    public IEnumerable<Fault> Check(FinishedPack pack) =>
        from activity in pack.Activities
        from fault in Read(activity.Value) is { } content ? ContentRules.FindFaults(content) : [$"there is no kind \"{activity.Value["type"]}\""]
        select new Fault($"activities/{activity.Key}.json", "content", fault);

    /// <summary>The content as the game gets it; null where there is no such kind.</summary>
    internal static IMessage? Read(JToken activity) =>
        ActivityKinds.Find($"{activity["type"]}") is { } kind ? Parser.Parse($"{activity["content"]}", kind) : null;
}
