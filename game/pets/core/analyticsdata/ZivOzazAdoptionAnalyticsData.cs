namespace App.ZivOzaz.Scripts.Core.AnalyticsData;

public sealed record ZivOzazAdoptionAnalyticsData(
    string TransactionId, string InventoryId, string ProfileInventoryUuid, string PetType, string PetColor);
