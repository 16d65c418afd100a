using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>
/// What a child has to do now. It is said whenever the child taps the loudspeaker, and again after a while of rest.
/// </summary>
public sealed class TaskVoice : Component
{
    public const string TapGreen = OwnMedia.TapGreen;

    private const float RestSeconds = 10;

    // There activities leave the column below the back button free, elsewhere the row beside it.
    private const float WideScreen = 1800;

    private readonly RoundButton _again = Screen.Width >= WideScreen
        ? HearAgainButton.Make(y: HearAgainButton.NextPlace)
        : HearAgainButton.Make(x: HearAgainButton.NextPlace);

    private Func<CancellationToken, Task>? _say;
    private Reminder? _reminder;

    /// <summary>Something else is to be done at the moment, which speaks for itself.</summary>
    public Func<bool> IsSilent { get; init; } = static () => false;

    /// <summary>Leads on where a finished game waits for its checkmark.</summary>
    public static Task AskForGreen(RoundButton button, CancellationToken ct) => Narrator.AskFor(button, TapGreen, Speakers.Kivo, ct);

    /// <summary>Goes on from here with another task. It is not said yet.</summary>
    public void Give(Func<CancellationToken, Task> say)
    {
        _say = say;
        _reminder?.Restart();
    }

    /// <summary>The child has done it, or a part of it: nobody says it into the praise.</summary>
    /// <param name="isKnown">What is left to do goes in the same way.</param>
    public void PutOff(bool isKnown = true) => _reminder?.Restart(isKnown);

    public void Say()
    {
        if (_say is not null)
        {
            Loop.Forget(_say(Token));
        }
    }

    protected override void OnCreate()
    {
        Node.Children.Add(_again);
        _again.Clicked += Say;
        _again.PopIn();
        _reminder = Node.Add(new Reminder { Seconds = RestSeconds, Say = Say, IsBusy = IsSilent });
    }

    protected override void OnDestroy() => _again.Clicked -= Say;
}
