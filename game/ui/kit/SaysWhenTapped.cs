using App.UI.Audio;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Something to look at that also says what it is: nothing that a child taps stays silent.</summary>
public sealed class SaysWhenTapped : Component
{
    private readonly Button _button = new();

    /// <summary>Address of the recording.</summary>
    public required string Line { get; init; }

    protected override void OnCreate()
    {
        Node.Add(_button);
        _button.Clicked += Answer;
    }

    protected override void OnDestroy() => _button.Clicked -= Answer;

    private void Answer()
    {
        Node.Scale = System.Numerics.Vector2.One;
        Node.Punch(new(0.06f), 0.3f, vibrato: 4);
        Loop.Forget(Narrator.Say(Line, Speakers.Kivo, Token));
    }
}
