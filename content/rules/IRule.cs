namespace ContentPack.Rules;

/// <summary>One thing that must hold over the whole pack.</summary>
public interface IRule
{
    IEnumerable<Fault> Check(FinishedPack pack);
}
