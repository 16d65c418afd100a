namespace Zerin.BookPlayer.V3.Payloads;

/// <summary>The children of a class.</summary>
public interface IRoster
{
    Dictionary<string, IStudent>? Students { get; }
}
