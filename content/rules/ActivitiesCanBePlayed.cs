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
        from fault in Check($"{activity.Value["type"]}", activity.Value["content"])
        select new Fault($"activities/{activity.Key}.json", "content", fault);

    private static IEnumerable<string> Check(string type, JToken? content) => ActivityKinds.Find(type) is { } kind
        ? ContentRules.FindFaults(Parser.Parse($"{content}", kind))
        : [$"there is no kind \"{type}\""];
}
