namespace Zerin.Engine;

/// <summary>
/// Places the active children of its node by itself. The result can be read from the next step on. Switched off it
/// leaves them where they are.
/// </summary>
public abstract class Layout : Component
{
    public Margins Padding { get; set; }

    /// <summary>Where the children stand in the space that is left over.</summary>
    public Anchors Align { get; set; } = Anchors.Centre;

    /// <summary>Gives the node just the size that its children need.</summary>
    public bool FitsWidth { get; set; }
    public bool FitsHeight { get; set; }
}
