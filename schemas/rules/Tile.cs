namespace LearningPathServiceProtoLayer.SequencingBites.V2;

public sealed partial class Tile
{
    /// <summary>
    /// A text as somebody sees it who begins to read: capitals and stops tell nothing yet. Tiles that read alike fit into each
    /// other's places, as "The" and "the" do.
    /// </summary>
    public static string AsRead(string text) => text.Trim('.', ',', '!', '?').ToLowerInvariant();
}
