using Kivo.Rules;

namespace ContentPack.Rules;

/// <summary>What the games bring along to every lesson, such as their effects and lines of praise, is always there.</summary>
public sealed class GamesHaveTheirMedia : IRule
{
    public IEnumerable<Fault> Check(FinishedPack pack) => OwnMedia.All
        .Where(own => !pack.Shared.Contains(own.Address))
        .Select(static own => new Fault($"schemas/rules/{own.Entry.Split('.')[0]}.cs", own.Entry.Split('.')[1], $"no catalog has '{own.Address}'"));
}
