namespace Zerin.Engine;

/// <summary>Values that only the user of this computer may read. Absent and empty are two things.</summary>
public static class Secrets
{
    private static SecretFile Own => Game.Current.Single<SecretFile>();

    public static string? Get(string key) => Own.Get(key);

    /// <summary>False when it could not be stored; it is kept in memory then.</summary>
    public static bool Set(string key, string value) => Own.Set(key, value);
}
