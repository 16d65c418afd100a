using System.Globalization;
using Kivo.Analytics;

namespace App.TicketScreen.Scripts;

/// <summary>What an activity has earned.</summary>
public readonly record struct TicketInformation
{
    public string TransactionUuid { get; init; }

    public int ActivityId { get; init; }

    /// <summary>Earned by this session.</summary>
    public int CurrencyAmount { get; init; }

    /// <summary>All that the child has now.</summary>
    public int CurrencyBalance { get; init; }

    /// <summary>For the reports, once: when the child sees them, or when it has left without looking.</summary>
    public void Log(AnalyticService analyticService) => analyticService.LogCurrencySource(
        TransactionUuid, "ticket", CurrencyAmount, CurrencyBalance, "activity_reward", ActivityId.ToString(CultureInfo.InvariantCulture));
}
