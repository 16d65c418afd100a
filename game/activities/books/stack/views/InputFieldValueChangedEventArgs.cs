/*
 * Carries a field's text when it changes; empty until set.
 */
namespace Zerin.UIServices.V1.Events;

public sealed class InputFieldValueChangedEventArgs : EventArgs
{
    public string Text { get; set; } = "";
}
