using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>
/// What the service doesn't know yet, each win in a file of its own: none that is damaged, or can't be read today, costs
/// another one.
/// </summary>
internal static class WinFiles
{
    private const string Place = "wins/";
    private const string Ending = ".json";

    // Earlier versions kept all of them in this one.
    private const string OldPreference = "wins_to_send";

    private static Folder Folder => Folders.Current.Persistent;

    /// <summary>Ends when the disk has it; false when it refuses.</summary>
    public static Task<bool> Write(Win win) => SafeFiles.Current.Set(NameOf(win.Id), JsonConvert.SerializeObject(win));

    public static Task<bool> Delete(Win win) => SafeFiles.Current.Set(NameOf(win.Id), null);

    public static IEnumerable<Win> ReadAll()
    {
        try
        {
            return [.. Folder.List(Place).Where(static name => name.EndsWith(Ending, StringComparison.Ordinal)).Select(Read).OfType<Win>()];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"What children have won and nobody has sent yet can't be read now, and waits for the next start: {e.GetType().Name}.");
            return [];
        }
    }

    /// <summary>An earlier version has left some.</summary>
    public static bool HasOld => Preferences.HasKey(OldPreference);

    public static IEnumerable<Win> ReadOld() =>
        Parse<JArray>(Preferences.GetString(OldPreference))?.Select(static entry => Parse<Win>(entry.ToString(Formatting.None))).OfType<Win>() ?? [];

    /// <summary>To be called when they have files of their own.</summary>
    public static void ForgetOld() => Preferences.Delete(OldPreference);

    private static string NameOf(Guid win) => $"{Place}{win}{Ending}";

    private static Win? Read(string name)
    {
        try
        {
            // A copy under another name would be sent again and again.
            if (Parse<Win>(Folder.ReadText(name) ?? "") is { } win && NameOf(win.Id) == name)
            {
                return win;
            }

            Folder.Move(name, $"{name}-unreadable");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The win '{name}' can't be read now, and waits for the next start: {e.GetType().Name}.");
        }

        return null;
    }

    private static T? Parse<T>(string text) where T : class
    {
        try
        {
            return JsonConvert.DeserializeObject<T>(text) ?? throw new JsonException("There is nothing in it.");
        }
        catch (JsonException e)
        {
            Log.Error($"What a child has won can't be read: {text} ({e.Message})");
            return null;
        }
    }
}
