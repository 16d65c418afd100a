using App.Audio;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>
/// The companion tells a child that can't read what to do now. Whenever it has rested for long it hears it once more,
/// and sees its companion again if it has dragged the path away.
/// </summary>
public sealed class Invitation : Component
{
    private const float RestSeconds = 12;

    // Nobody may be there any more.
    private const int MostReminders = 3;

    private LearningPathInputModel? _input;
    private CameraController? _view;
    private RestWatch? _rest;
    private string? _address;

    public void Say(string address)
    {
        Prepare(address);
        Speak(address);
    }

    /// <summary>For what most children do by themselves: says it only to one that rests.</summary>
    public void Prepare(string address)
    {
        _address = address;
        _rest?.Restart();
    }

    /// <summary>For a child that asks its companion.</summary>
    public void SayAgain()
    {
        if (_address is { } address)
        {
            Speak(address);
        }
    }

    /// <summary>The child did it.</summary>
    public void End() => _address = null;

    protected override void OnStart()
    {
        var path = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY);
        (_input, _view) = (path.Need<LearningPathInputModel>(), path.Need<LearningPathGame>().CameraController);

        // Input is off while a popup asks for something else.
        _rest = Node.Add(new RestWatch { Seconds = RestSeconds, Rested = Remind, Most = MostReminders, IsBusy = () => _input is not { AllowedInput: true } });
    }

    private void Remind()
    {
        _view?.SwitchToCenteredCamera();
        SayAgain();
    }

    // Not every world has been recorded.
    private void Speak(string address)
    {
        if (Assets.Exists(address))
        {
            Loop.Forget(Narrator.Say(address, Speakers.Kivo, Token));
        }
    }
}
