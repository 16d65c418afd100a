using System.Collections.Concurrent;

namespace ContentPack.Building;

/// <summary>What was found out about files, until they change. A builder that stays awake asks again and again.</summary>
internal static class Known<T>
{
    private static readonly ConcurrentDictionary<string, (FileMark Mark, T Value)> All = [];

    public static T Of(string path, Func<string, T> read)
    {
        var mark = FileMark.Of(path);
        if (!All.TryGetValue(path, out var known) || known.Mark != mark)
        {
            known = All[path] = (mark, read(path));
        }

        return known.Value;
    }
}
