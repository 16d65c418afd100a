namespace App.ZivOzaz.Scripts.Core.AnalyticsData;

public sealed record ZivOzazInteractionAnalyticsData(string InventoryId, string ProfileInventoryUuid, string InteractionType);
