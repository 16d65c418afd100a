using App.TicketScreen.Scripts;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.TicketScreen.Helpers;

public static class TicketScreenUtils
{
    private static Shelf Own => Game.Current.Single<Shelf>();

    /// <summary>Makes a hidden ticket screen in the active scene.</summary>
    /// <exception cref="InvalidOperationException">There is no such template.</exception>
    public static async Task<TicketScreenController> InstantiateTicketScreen(AssetReference ticketScreenReference)
    {
        var (scene, run) = (Scene.Active, Application.RunToken);
        var template = await AddressableHelpers.GetAssetByReference<NodeTemplate>(ticketScreenReference);
        if (scene != Scene.Active || run.IsCancellationRequested)
        {
            template.Release();
            throw new OperationCanceledException("The scene that wanted the ticket screen is gone.");
        }

        ReleaseTicketScreenReference();
        Own.TicketScreenTemplate = template;
        return (template.Result ?? throw new InvalidOperationException($"The ticket screen '{ticketScreenReference.Address}' is missing."))
            .Instantiate<TicketScreenController>();
    }

    /// <summary>Harmless twice.</summary>
    public static void ReleaseTicketScreenReference()
    {
        AddressableHelpers.ReleaseIfValid(Own.TicketScreenTemplate);
        Own.TicketScreenTemplate = default;
    }

    private sealed class Shelf
    {
        public AssetHandle<NodeTemplate> TicketScreenTemplate { get; set; }
    }
}
