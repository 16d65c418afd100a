using System.Diagnostics.CodeAnalysis;
using App.Core.State;
using Zerin.Engine;

namespace Zerin.State;

/// <summary>
/// Where services are found: <see cref="Context"/> holds what the whole game shares. Scenes and activities keep their
/// own models in named contexts, and remove them at their end.
/// </summary>
public static class GlobalContext
{
    public static Context Context => Own.Context;

    private static ContextDirectory Own => Game.Current.Single<ContextDirectory>();

    /// <summary>A service that the whole game shares.</summary>
    public static T Need<T>() => Context.Need<T>();

    public static Context AddContext(string key, Context ctx) => Own.Named.TryAdd(SanitizeKey(key), ctx)
        ? ctx
        : throw new ContextKeyException($"Global Context already contains a context with the key of {key}!");

    public static Context CreateContext(string key)
    {
        var context = new Context();
        return Own.Named.TryAdd(SanitizeKey(key), context)
            ? context
            : throw new ContextKeyException($"The key of {key} is already being used by GlobalContext!");
    }

    public static Context GetContext(string key) =>
        Own.Named.TryGetValue(SanitizeKey(key), out var context) ? context : throw Missing(key);

    /// <summary>Forgets the name. What is bound in the context stays bound.</summary>
    public static void RemoveContext(string key)
    {
        if (!Own.Named.Remove(SanitizeKey(key)))
        {
            throw Missing(key);
        }
    }

    [SuppressMessage("Globalization", "CA1308", Justification = "Keys are stored in lower case.")]
    private static string SanitizeKey(string key) => key.ToLowerInvariant();

    private static ContextKeyException Missing(string key) =>
        new($"Global Context doesn't have a Context with the key of {key}!");
}
