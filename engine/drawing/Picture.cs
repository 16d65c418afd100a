namespace Zerin.Engine;

/// <summary>Remembers whether anything visible changed, so that a still picture is not drawn again.</summary>
public static class Picture
{
    [ThreadStatic]
    private static long _version;

    [ThreadStatic]
    private static long _arrangement;

    internal static long Version => _version;

    /// <summary>Grows when pictures appear, disappear or move to another branch.</summary>
    internal static long Arrangement => _arrangement;

    /// <summary>To be called by a renderer of one's own when it will look different.</summary>
    public static void Changed() => _version++;

    internal static void Rearranged()
    {
        _arrangement++;
        _version++;
    }

    /// <summary>Sets a value on which the picture depends.</summary>
    internal static void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Changed();
        }
    }
}
