namespace ThirdParty.Adjust;

/// <summary>What a login page learns of the attribution.</summary>
public readonly record struct AdjustAttributionResponse(string AdjustDeviceId);
