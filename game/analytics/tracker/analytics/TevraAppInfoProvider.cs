using System.Diagnostics.CodeAnalysis;
using Zerin.Engine;

namespace Tevra.Runtime.Analytics;

public sealed class TevraAppInfoProvider : IAppInfoProvider
{
    [SuppressMessage("Globalization", "CA1308", Justification = "The server knows the names in lower case.")]
    public string GetPackageName() => Application.Id.ToLowerInvariant();

    public string GetVersionName() => Application.Version;
}
