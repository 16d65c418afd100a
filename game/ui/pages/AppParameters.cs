using Zerin.Engine;

namespace App.UI.Pages;

/// <summary>What every page learns of the app, as the end of its address.</summary>
internal static class AppParameters
{
    public static string Query =>
        $"?appVersion={Application.Version}&platform={Platform}&appStore={Utilities.AppInfo.GetAppStore()}&deviceId={Application.DeviceId}";

    private static string Platform => Zerin.Engine.Platform.Current.Kind switch
    {
        PlatformKind.MacOS => "ENGINE_MAC",
        PlatformKind.Windows => "ENGINE_WINDOWS",
        PlatformKind.IOS => "ENGINE_IOS",
        PlatformKind.Android => "ENGINE_ANDROID",
        _ => "UNKNOWN",
    };
}
