namespace Kivo.Server;

/// <summary>What happens to the next calls of an address.</summary>
public sealed record Trouble
{
    /// <summary>A piece of the address, such as "ActivitySession/End" or "/content/"; empty for every call.</summary>
    public string At { get; init; } = "";

    /// <summary>How many calls it hits.</summary>
    public int Times { get; init; } = int.MaxValue;

    public TimeSpan Delay { get; init; }

    /// <summary>The call is refused with this code and changes nothing.</summary>
    public int? RefusalCode { get; init; }

    /// <summary>The call is answered with this HTTP status and changes nothing.</summary>
    public int? Status { get; init; }

    /// <summary>The call is done, but its answer never arrives.</summary>
    public bool LosesReply { get; init; }
}
