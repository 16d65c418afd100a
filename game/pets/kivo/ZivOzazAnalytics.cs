using App.Utilities;
using App.ZivOzaz.Scripts.Core.AnalyticsData;
using Kivo.Analytics;

namespace App.ZivOzaz.Scripts.Kivo;

/// <summary>Reports what happens in the pet park. A report that fails disturbs nobody.</summary>
public sealed class ZivOzazAnalytics(AnalyticService analyticService)
{
    private readonly AnalyticService _analyticService = analyticService;

    public void LogPetAdoption(ZivOzazAdoptionAnalyticsData data) => Report(() =>
        _analyticService.LogPetAdoption(data.TransactionId, data.InventoryId, data.ProfileInventoryUuid, data.PetType, data.PetColor));

    public void LogPetInteraction(ZivOzazInteractionAnalyticsData data) => Report(() =>
        _analyticService.LogPetInteraction(data.InventoryId, data.ProfileInventoryUuid, data.InteractionType));

    public void LogCurrencySink(ZivOzazCurrencySinkAnalyticsData data) => Report(() =>
        _analyticService.LogCurrencySink(data.TransactionId, data.CurrencyType, data.CurrencyAmount, data.CurrencyBalance, data.SinkType, data.SinkValue));

    private static void Report(Action report)
    {
        try
        {
            report();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error(e);
        }
    }
}
