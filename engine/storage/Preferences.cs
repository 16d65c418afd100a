namespace Zerin.Engine;

/// <summary>
/// Small values that outlive the program, however it ends. A power cut may take the last half minute of them: what it must not
/// take belongs into <see cref="SafeFiles"/>.
/// </summary>
public static class Preferences
{
    private static PreferenceFile Own => Game.Current.Single<PreferenceFile>();

    public static bool HasKey(string key) => Own.Has(key);

    public static int GetInt(string key, int fallback = 0) =>
        Own.Find(key) is double number && number == (int)number ? (int)number : fallback;

    public static void SetInt(string key, int value) => Own.Set(key, (double)value);

    public static float GetFloat(string key, float fallback = 0) =>
        Own.Find(key) is double number ? (float)number : fallback;

    public static void SetFloat(string key, float value) => Own.Set(key, (double)value);

    public static string GetString(string key, string fallback = "") => Own.Find(key) as string ?? fallback;

    public static void SetString(string key, string value) => Own.Set(key, value);

    public static void Delete(string key) => Own.Delete(key);

    public static void DeleteAll() => Own.DeleteAll();
}
