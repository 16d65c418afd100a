using App.Core.Bootloader;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>What was built, and for which shop.</summary>
public static class AppInfo
{
    private const string Unknown = "UNKNOWN";

    /// <summary>What a family far from its servers plays: nothing on its computer can send the game elsewhere.</summary>
    public static bool IsProdBuild() => StartOptions.Current.Servers is null;

    /// <summary>The folder of this platform's content on the content delivery.</summary>
    public static string GetBuildTarget() => Platform.Current.Kind switch
    {
        PlatformKind.Android => "Android",
        PlatformKind.IOS => "iOS",
        _ => "Desktop",
    };

    public static string GetAppStore() => Platform.Current.Kind switch
    {
        PlatformKind.MacOS => "mac",
        PlatformKind.Windows => "win",
        PlatformKind.IOS => "apple_appstore",
        PlatformKind.Android => "google_play",
        _ => Unknown,
    };

    public static string GetPlatformName() => Platform.Current.Kind switch
    {
        PlatformKind.MacOS => "macOS",
        PlatformKind.Windows => "windows",
        PlatformKind.IOS => "iOS",
        PlatformKind.Android => "android",
        _ => Unknown,
    };
}
