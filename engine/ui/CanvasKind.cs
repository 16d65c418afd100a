namespace Zerin.Engine;

public enum CanvasKind
{
    /// <summary>Places are pixels of the virtual screen, and no camera moves them.</summary>
    Overlay,

    /// <summary>Places are world units in front of a camera.</summary>
    Camera,
}
