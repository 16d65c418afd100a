namespace Tevra.Runtime.Networking;

public interface IEventDispatcher
{
    /// <summary>
    /// Begins to deliver an event or a list of events and returns at once. At most one of the two callbacks tells how it
    /// ended. Deliveries may overlap.
    /// </summary>
    void Send(object data, Action? onSuccess = null, Action? onFailure = null);
}
