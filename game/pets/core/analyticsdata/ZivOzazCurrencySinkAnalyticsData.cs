namespace App.ZivOzaz.Scripts.Core.AnalyticsData;

public sealed record ZivOzazCurrencySinkAnalyticsData(
    string TransactionId, string CurrencyType, float CurrencyAmount, float CurrencyBalance, string SinkType, string SinkValue);
