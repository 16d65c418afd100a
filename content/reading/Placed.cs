using ContentPack.Building;

namespace ContentPack.Reading;

/// <summary>What is read from a source and keeps its place there, so that a mistake which is found later is told with its line, too.</summary>
public abstract record Placed
{
    public Place Place { get; internal set; } = new("", "", 0);

    public SourceException Mistake(string rule) => Place.Mistake(rule);
}
