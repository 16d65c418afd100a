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
}
