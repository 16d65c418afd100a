using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>What lies over what, in the world and on canvases alike.</summary>
public static class Layers
{
    public const string Background = "Background";
    public const string Default = SortingLayers.Default;

    /// <summary>Below the dim of the tutorial, but still to be touched.</summary>
    public const string TutorialIgnore = "TutorialIgnore";

    /// <summary>The dim of the tutorial. Back button and loudspeaker stand before it: they can still be touched.</summary>
    public const string Overlay = "Overlay";
    public const string Hud = "Hud";

    /// <summary>What the tutorial points at.</summary>
    public const string Foreground = "Foreground";
    public const string Popup = "Popup";

    /// <summary>Covers everything of a scene.</summary>
    public const string Loading = "Loading";

    /// <summary>Has to be read whatever goes on.</summary>
    public const string Error = "Error";

    public static void Register() =>
        SortingLayers.Names = [Background, Default, TutorialIgnore, Overlay, Hud, Foreground, Popup, Loading, Error];
}
