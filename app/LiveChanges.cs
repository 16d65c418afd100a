using System.Reflection.Metadata;
using Zerin.Engine;

[assembly: MetadataUpdateHandler(typeof(Kivo.Desktop.LiveChanges))]

namespace Kivo.Desktop;

/// <summary>Under <c>dotnet watch</c> the open scene is made anew as soon as its code has changed.</summary>
internal static class LiveChanges
{
    private static volatile bool _hasNew;

    public static async Task Show(CancellationToken ct)
    {
        while (MetadataUpdater.IsSupported)
        {
            await Loop.Until(static () => _hasNew, ct);
            _hasNew = false;
            Scene.Load(Scene.Active.Name);
        }
    }

    // Called by the runtime, on a thread of its own.
    public static void UpdateApplication(Type[]? changed) => _hasNew = true;
}
