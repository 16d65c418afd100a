namespace Zerin.Engine;

/// <summary>Counts the requests of a game that have not ended yet.</summary>
internal sealed class RunningRequests
{
    public int Count { get; set; }
}
