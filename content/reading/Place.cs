using ContentPack.Building;

namespace ContentPack.Reading;

/// <summary>Where something stands in the sources, for whoever has to mend it.</summary>
public sealed record Place(string File, string Entry, long Line)
{
    public SourceException Mistake(string rule) => new($"content/{File}, line {Line}", Entry, rule);
}
