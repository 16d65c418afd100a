using Microsoft.Win32;

namespace App.Utilities;

/// <summary>Asks whether the user of this Windows lets programs listen.</summary>
public static class WindowsNativeMicrophonePrivacy
{
    private const string Setting =
        @"HKEY_CURRENT_USER\Software\Microsoft\Windows\CurrentVersion\CapabilityAccessManager\ConsentStore\microphone";

    public static bool IsAllowToAccessMicrophone() => OperatingSystem.IsWindows()
        ? Registry.GetValue(Setting, "Value", null) as string != "Deny"
        : throw new PlatformNotSupportedException("This plugin can be used at Windows only.");
}
