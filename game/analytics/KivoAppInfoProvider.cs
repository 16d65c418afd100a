/*
 * Tells the tracker which app its events come from, reading the engine's Application values at
 * each call.
 */
using System.Diagnostics.CodeAnalysis;
using Tevra.Runtime.Analytics;
using Zerin.Engine;

namespace Kivo.Analytics;

public sealed class KivoAppInfoProvider : IAppInfoProvider
{
    [SuppressMessage("Globalization", "CA1308", Justification = "The server knows the names in lower case.")]
    public string GetPackageName() => Application.Id.ToLowerInvariant();

    public string GetVersionName() => Application.Version;

    /// <summary>
    /// Constant, so versions can only be told apart by GetVersionName.
    /// </summary>
    public uint GetVersionCode() => 0;

    public string GetAppTitle() => Application.ProductName;
}
