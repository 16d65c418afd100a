namespace Zerin.Engine;

/// <summary>Values that only the user of this computer may read. Absent and empty are two things.</summary>
public static class Secrets
{
    public static string? Get(string key) => throw new NotImplementedException();

    /// <summary>False when it could not be stored; it is kept in memory then.</summary>
    public static bool Set(string key, string value) => throw new NotImplementedException();

    public static void Delete(string key) => throw new NotImplementedException();
}
