namespace App.Core.Bootloader;

/// <summary>What only the program that keeps the family's data can tell of them, and do with them.</summary>
public sealed record FamilyData
{
    /// <summary>
    /// Gives this computer, under its new name, everybody who has played on it. False when it knows its family, or there is none.
    /// </summary>
    public required Func<string, bool> GiveTo { get; init; }

    /// <summary>Null on all good days.</summary>
    public DataRescue? Rescue { get; init; }
}
