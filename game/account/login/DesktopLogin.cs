/*
 * Builds the standalone login page's address from the build variant and a configured path.
 */
using App.Utilities;
using BuildVariant.Scripts;
using Kivo.Api;
using Zerin.Engine;

namespace App.Account.Login;

/// <summary>The login page in the system's browser.</summary>
internal static class DesktopLogin
{
    /// <summary>
    /// The replacements bind tighter than the plus, so placeholders are filled only in the
    /// configured path; a null path adds nothing.
    /// </summary>
    public static string Address(IApi api) =>
        api.GetResourceUrl($"login_standalone_{BuildVariantSystem.FullVariant}") + (BuildVariantSystem.Config.DesktopWebviewPath ?? "")
            .Replace("$APP_VERSION", Application.Version, StringComparison.Ordinal)
            .Replace("$APP_STORE", AppInfo.GetAppStore(), StringComparison.Ordinal)
            .Replace("$DEVICE_ID", Application.DeviceId, StringComparison.Ordinal);
}
