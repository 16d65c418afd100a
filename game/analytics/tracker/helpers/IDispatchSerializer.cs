namespace Tevra.Runtime.Helpers;

public interface IDispatchSerializer
{
    /// <summary>The text of one request for an event or a list of events.</summary>
    string SerializeForDispatch(object? dataToSerialize);
}
