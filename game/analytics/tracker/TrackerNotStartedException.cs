namespace Tevra.Runtime;

public sealed class TrackerNotStartedException() : Exception("Must call Start() method first.");
