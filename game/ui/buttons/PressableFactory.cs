using App.Pressable.Scripts.Interfaces;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.Pressable.Scripts.Core;

/// <summary>Makes the back or skip button that an activity has chosen.</summary>
public static class PressableFactory
{
    private static Handles Own => Game.Current.Single<Handles>();

    /// <summary>The button stands in the active scene and ends with it.</summary>
    /// <exception cref="InvalidOperationException">There is no such button.</exception>
    public static async Task<IPressable> InstantiateButton(AssetReference backButtonReference)
    {
        var template = await AddressableHelpers.GetTemplateForScene(backButtonReference);
        Own.Loaded.Add(template);
        return template.Result!.Instantiate<IPressable>(); // It would have failed before.
    }

    /// <summary>Lets go of all buttons made so far. They stay until their scene ends.</summary>
    public static void ReleaseButtonReference()
    {
        foreach (var handle in Own.Loaded)
        {
            AddressableHelpers.ReleaseIfValid(handle);
        }

        Own.Loaded.Clear();
    }

    private sealed class Handles
    {
        public List<AssetHandle<NodeTemplate>> Loaded { get; } = [];
    }
}
