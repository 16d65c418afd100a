using Zerin.Engine;

namespace App.CoreServices.Webview;

/// <summary>How a service shows its pages.</summary>
public sealed class WebviewServiceArgs
{
    public static WebviewServiceArgs Default => new();

    /// <summary>Null for the usual size.</summary>
    public int? FontSize { get; set; }

    /// <summary>Of the toolbar; null for black.</summary>
    public Colour? FontColor { get; set; }

    /// <summary>Of the toolbar; null for the usual one.</summary>
    public Colour? BarColor { get; set; }

    public bool ShowToolbar { get; set; }

    /// <summary>Loads addresses as they are written.</summary>
    public bool SkipEncoding { get; set; } = true;

    public bool FullScreen { get; set; }

    /// <summary>Under which name a login page hands over the token of a partner; null for none.</summary>
    public string? ExternalAuthToken { get; set; }
}
