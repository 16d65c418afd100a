using App.Core.Bootloader;
using App.ErrorHandler.Scripts;
using App.Loading;
using App.UI.Errors;
using App.UI.ParentGate;
using Zerin.State;

namespace App.Start.Rescue;

/// <summary>
/// Tells the parents what happened to their data, and lets them choose how to go on. What could be saved is chosen already, so a
/// child who taps its way through loses nothing; any other day asks for a grown-up.
/// </summary>
internal static class RescueChoice
{
    /// <summary>Ends when they have chosen.</summary>
    public static async Task Offer(CancellationToken ct)
    {
        if (StartOptions.Current.Family is not { } starting || await starting.WaitAsync(ct) is not { Rescue: { } rescue } family)
        {
            return;
        }

        var loading = GlobalContext.Need<ILoadingScreen>();
        var screen = new RescueScreen(rescue);
        screen.SetParent(null);
        await loading.HideFull().WaitAsync(ct);
        await Choose(screen, rescue, ct);

        // A restart of the game in the same program has nothing new to tell.
        StartOptions.Current = StartOptions.Current with { Family = Task.FromResult(family with { Rescue = null }) };
        await loading.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        screen.Destroy();
    }

    private static async Task Choose(RescueScreen screen, DataRescue rescue, CancellationToken ct)
    {
        var gate = new ParentGateOpener();
        try
        {
            while (true)
            {
                var day = await screen.NextChoice().WaitAsync(ct);
                if (day != rescue.Saved && !await gate.Ask().WaitAsync(ct))
                {
                    continue;
                }

                if (day.GoOn())
                {
                    return;
                }

                GlobalContext.Need<ErrorPopup>().Show(0, ErrorActionOptions.NothingSaved);
            }
        }
        finally
        {
            gate.Release();
        }
    }
}
