using Zerin.Engine;

namespace App.UI.Audio;

/// <summary>
/// Says again what there is to do, as long as the child doesn't do it. A tap beside the answer only shows that somebody is there:
/// whoever taps on is told again and again, each time a little later. An empty chair is soon left in peace.
/// </summary>
public sealed class Reminder : Component
{
    // For who knows how, in times of the usual wait.
    private const int LongRest = 4;

    private float _waited;
    private int _times;
    private int _timesUnanswered;
    private bool _isKnown;

    /// <summary>Of silence, before each of the first times. Things that name themselves when they are tapped only put it off.</summary>
    public required float Seconds { get; init; }

    public required Action Say { get; init; }

    /// <summary>How often an empty chair is told.</summary>
    public int Most { get; init; } = 3;

    /// <summary>The wait begins anew when this ends: a popup asks something else, or the game answers.</summary>
    public Func<bool> IsBusy { get; init; } = static () => false;

    /// <summary>For a new task, and for a child that gets on.</summary>
    /// <param name="isKnown">It has just done the same, and is told again only after a much longer rest.</param>
    public void Restart(bool isKnown = false) => (_waited, _times, _timesUnanswered, _isKnown) = (0, 0, 0, isKnown);

    // By then, whoever follows the pointer has taken it.
    protected override void OnLateUpdate()
    {
        if (Pointer.IsFollowed)
        {
            Restart(_isKnown); // Who draws or carries is at it.
        }
        else if (Pointer.WentDown && _timesUnanswered >= Most && _waited > Seconds)
        {
            Restart(); // Who comes back after a while may be another child.
        }
        else if (Pointer.WentDown)
        {
            _timesUnanswered = 0;
        }

        if (IsBusy())
        {
            _waited = 0;
        }
        else if (!Narrator.IsSpeaking && (_waited += Time.DeltaTime) >= Seconds * Math.Max(_isKnown ? LongRest : 1, _times - 1) && _timesUnanswered < Most)
        {
            _waited = 0;
            _times++;
            _timesUnanswered++;
            Say();
        }
    }

    protected override void OnDisable() => Restart();
}
