namespace ContentPack.Rules;

/// <summary>Something in the pack that a child would stumble over.</summary>
public sealed record Fault(string File, string Entry, string Rule)
{
    public override string ToString() => Entry.Length > 0 ? $"{File}, {Entry}: {Rule}" : $"{File}: {Rule}";
}
