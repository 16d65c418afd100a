/*
 * Carries no data; View makes one when it is destroyed.
 */
namespace Zerin.UIServices.V1.Events;

public sealed class ViewDestroyedEventArgs : EventArgs;
