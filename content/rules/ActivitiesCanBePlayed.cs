using Kivo.Rules;

namespace ContentPack.Rules;

/// <summary>Each activity keeps the rules that the service and the game apply, too.</summary>
public sealed class ActivitiesCanBePlayed : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack) =>
        from activity in pack.Contents
        let kind = pack.Activities[activity.Key]["type"]
        from fault in activity.Value is { } content ? ContentRules.FindFaults(content) : [$"no file of schemas/rules/ names the kind \"{kind}\""]
        select new Fault($"activities/{activity.Key}.json", "content", fault);
}
