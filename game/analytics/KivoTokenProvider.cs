/*
 * Chooses the event token by looking for marks in the server's name.
 */
using BuildVariant.Scripts;

namespace Kivo.Analytics;

public sealed class KivoTokenProvider(ApiData apiData) : ITokenProvider
{
    /// <summary>
    /// Compared with case, as is the stage mark.
    /// </summary>
    private static readonly string[] DevelopmentMarks = ["dev", "qat"];

    public string GetEventToken() => GetEventToken(apiData.ResourceMap["event_log"].Domain);

    /// <summary>The servers' names say which kind they are.</summary>
    public string GetEventToken(string url)
    {
        // The stage mark is tested first, so a name with both "stg" and "dev" gets TokenStage. A
        // name without any mark gets TokenProd.
        var config = BuildVariantSystem.Config;
        var token = url.Contains("stg", StringComparison.Ordinal) ? config.TokenStage
            : DevelopmentMarks.Any(mark => url.Contains(mark, StringComparison.Ordinal)) ? config.TokenDev
            : config.TokenProd;
        return token ?? "";
    }
}
