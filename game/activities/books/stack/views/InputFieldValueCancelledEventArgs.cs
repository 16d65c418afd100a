/*
 * Carries a field's text when input is cancelled; empty until set.
 */
namespace Zerin.UIServices.V1.Events;

public sealed class InputFieldValueCancelledEventArgs : EventArgs
{
    public string Text { get; set; } = "";
}
