namespace Kivo.Server.Progress;

/// <summary>What an activity on the path earns. Stars count, not the score: several games always report a full one.</summary>
internal static class Tickets
{
    private const int Perfect = 3;

    public static PsActivityTicketing.TicketsInfo For(PsActivityTicketing.TicketingLevel level, int stars)
    {
        var isHigh = level == PsActivityTicketing.TicketingLevel.High;
        var completion = isHigh ? 3 : 1;
        var bonus = stars < Perfect ? 0 : isHigh ? 2 : 1;
        return new PsActivityTicketing.TicketsInfo
        {
            TicketsEarnedInfo = new PsActivityTicketing.TicketsEarnedInfo
            {
                ActivityCompletion = completion,
                Score = stars,
                BonusPerfectScore = bonus,
            },
            TotalTicketsEarned = completion + stars + bonus,
            StarsEarned = stars,
        };
    }

    /// <summary>The ticket screen reads every part of this, also when nothing was earned.</summary>
    public static PsActivityTicketing.TicketsInfo Nothing(PsTicketsTransaction.TransactionInfo balance) => new()
    {
        TicketsEarnedInfo = new PsActivityTicketing.TicketsEarnedInfo(),
        TransactionInfo = balance,
    };
}
