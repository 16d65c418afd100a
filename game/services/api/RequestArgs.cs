namespace Kivo.Api;

/// <summary>Seconds for each attempt, and the attempts after the first.</summary>
public sealed record RequestArgs(int Timeout, int NumOfRetries)
{
    public static RequestArgs Usual { get; } = new(Timeout: 5, NumOfRetries: 5);

    /// <summary>For what happens by itself, one try is enough, and nobody hears of a refusal.</summary>
    public static RequestArgs For(bool isAsked) => isAsked ? Usual : new(Timeout: 5, NumOfRetries: 0) { HandlesRefusal = true };

    /// <summary>Whoever calls deals with refusals, so nobody else is told of them.</summary>
    public bool HandlesRefusal { get; init; }
}
