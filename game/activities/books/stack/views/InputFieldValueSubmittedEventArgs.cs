/*
 * Carries a field's text when it is submitted; empty until set.
 */
namespace Zerin.UIServices.V1.Events;

public sealed class InputFieldValueSubmittedEventArgs : EventArgs
{
    public string Text { get; set; } = "";
}
