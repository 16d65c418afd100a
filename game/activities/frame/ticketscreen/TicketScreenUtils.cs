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
        var template = await AddressableHelpers.GetTemplateForScene(ticketScreenReference);
        ReleaseTicketScreenReference();
        Own.TicketScreenTemplate = template;
        return template.Result!.Instantiate<TicketScreenController>(); // It would have failed before.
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
