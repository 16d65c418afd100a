namespace Zerin.UIServices.V1.Events;

/// <summary>The player has left the field.</summary>
public sealed class InputFieldEditedEventArgs : EventArgs;
