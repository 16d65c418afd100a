using R3;
using Zerin.Engine;

/// <summary>Shows a message that the player answers with its one button. The template carries a <see cref="PopupView"/>.</summary>
public sealed class PopupController(NodeTemplate view, string title, string message, Sprite? icon)
{
    private readonly List<Action> _actionList = [];

    /// <summary>Runs when the button is pressed, in the order in which they were added.</summary>
    public void AddAction(Action action) => _actionList.Add(action);

    /// <summary>Makes one popup, which ends with the first press.</summary>
    public void Show()
    {
        var popup = view.Instantiate<PopupView>();
        var button = new ReplaySubject<Unit>();
        var (titles, messages) = (new BehaviorSubject<string>(title), new BehaviorSubject<string>(message));
        var icons = new BehaviorSubject<Sprite?>(icon);
        button.Take(1).Subscribe(_ =>
        {
            _actionList.ForEach(static action => action());
            titles.Dispose();
            messages.Dispose();
            icons.Dispose();
            popup.Node.Destroy();
        });
        popup.BindDataStream(button, titles, messages, icons);
    }
}
