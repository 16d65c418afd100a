/*
 * Carries the outcome to the handler and two events back to the host, of which the handler raises
 * one, as WasCompleted says.
 */
using Zerin.FeatureServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Tells that a host has ended the book, and whether it was read.</summary>
public sealed class EndBookActivityFeatureRequest : IFeatureRequest
{
    public event EventHandler<EndBookActivityArgs?>? OnBookActivityFinishedEvent;

    public event EventHandler<EndBookActivityArgs?>? OnBookActivityCancelledEvent;

    public bool WasCompleted { get; set; }

    public void InvokeFinishedEvent(object sender, EndBookActivityArgs? args) => OnBookActivityFinishedEvent?.Invoke(sender, args);

    public void InvokeCancelledEvent(object sender, EndBookActivityArgs? args) => OnBookActivityCancelledEvent?.Invoke(sender, args);

    /// <summary>
    /// Only this class can set its events to null. Whoever wants to hear of the same request again
    /// must subscribe anew.
    /// </summary>
    public void DisposeEvents() => (OnBookActivityFinishedEvent, OnBookActivityCancelledEvent) = (null, null);
}
