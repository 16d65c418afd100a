using System.Collections.Concurrent;

namespace ContentPack.Building;

/// <summary>What was found out about files, until their size or time changes. A builder that stays awake asks again and again.</summary>
internal static class Known<T>
{
    private static readonly ConcurrentDictionary<string, (long Size, DateTime Time, T Value)> All = [];

    public static T Of(string path, Func<string, T> read)
    {
        var file = new FileInfo(path);
        if (!All.TryGetValue(path, out var known) || known.Size != file.Length || known.Time != file.LastWriteTimeUtc)
        {
            known = All[path] = (file.Length, file.LastWriteTimeUtc, read(path));
        }

        return known.Value;
    }
}
