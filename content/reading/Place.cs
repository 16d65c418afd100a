using ContentPack.Building;

namespace ContentPack.Reading;

/// <summary>Where something stands in the sources, for whoever has to mend it.</summary>
public sealed record Place(string File, string Entry, long Line)
{
    public SourceException Mistake(string rule) => new($"{this}", Entry, rule);

    /// <summary>As mistakes name it.</summary>
    public override string ToString() => $"content/{File}, line {Line}";
}
