/*
 * Connects the parts of a message popup to the streams of PopupController: title, message and icon
 * flow in, presses flow out. The controller answers the first press by running its actions and
 * destroying the node, which ends the subscriptions here.
 */
using R3;
using Zerin.Engine;

/// <summary>A popup with a title, a message, an icon and one button.</summary>
public sealed class PopupView : Component
{
    private IDisposable? _texts;
    /// <summary>
    /// Null until BindDataStream has run; a press before that does nothing.
    /// </summary>
    private ISubject<Unit>? _buttonSubject;

    public required Label Title { get; init; }
    public required Label Message { get; init; }
    public required Image Icon { get; init; }

    public void BindDataStream(
        ISubject<Unit> buttonSubject, Observable<string> titleSubject, Observable<string> messageSubject, Observable<Sprite?> iconSubject)
    {
        _buttonSubject = buttonSubject;
        // Kept together so that OnDestroy can end all three at once.
        _texts = Disposable.Combine(
            titleSubject.Subscribe(title => Title.Text = title),
            messageSubject.Subscribe(message => Message.Text = message),
            iconSubject.Subscribe(icon => Icon.Sprite = icon));
    }

    /// <summary>The template's button calls this.</summary>
    public void SubmitButtonClicked() => _buttonSubject?.OnNext(Unit.Default);

    protected override void OnDestroy() => _texts?.Dispose();
}
