namespace Kivo.Api;

/// <summary>Seconds for each attempt, and the attempts after the first.</summary>
public sealed record RequestArgs(int Timeout, int NumOfRetries);
