using App.LearningPath.Scripts;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Path.UI;

/// <summary>
/// The companion tells a child that can't read what to do now. Whenever it has rested for long it hears it once more,
/// and its companion comes back from wherever it was led, or from where the path was dragged away.
/// </summary>
public sealed class Invitation : Component
{
    private const string Hello = "voice_hello";
    private const string LetsGo = "voice_lets_go";
    private const float RestSeconds = 12;

    // After a game the child knows the way, and may be quicker than the voice.
    private const float FirstRestSeconds = 3;

    private LearningPathInputModel? _input;
    private LearningPathGame? _path;
    private Reminder? _reminder;
    private string? _address;
    private bool _hasSpoken;
    private double _touchedAt;

    /// <summary>The child looks at something else, and would not know what is meant. Input is off while something of the path asks for an answer.</summary>
    private bool IsOutOfPlace => _path is not { IsUncovered: true } || _input is { AllowedInput: false } || Popup.IsAnyOpen || _path is { Ui.IsDrawerOpen: true };

    /// <summary>For a child to whom a film has just said hello.</summary>
    public static void LeaveOutHello() => Game.Current.Single<Manners>().HasSaidHello = true;

    public void Say(string address)
    {
        Prepare(address);
        Speak(address);
    }

    /// <summary>For what most children do by themselves: says it only to one that rests.</summary>
    public void Prepare(string address)
    {
        _address = address;
        _reminder?.Restart();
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

    /// <summary>Not for somebody else's invitation.</summary>
    public void End(string address) => _address = _address == address ? null : _address;

    /// <summary>The first words on the path. Ends when they are said.</summary>
    public async Task Greet(CancellationToken ct)
    {
        var manners = Game.Current.Single<Manners>();
        if (!manners.HasSaidHello && Assets.Exists(Hello))
        {
            manners.HasSaidHello = true;
            await Narrator.Say(Hello, Speakers.Kivo, ct);
        }

        await Loop.Seconds(FirstRestSeconds, ct);
        if (!_hasSpoken && !Narrator.IsSpeaking)
        {
            SayAgain();
        }
    }

    protected override void OnStart()
    {
        var path = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY);
        (_input, _path) = (path.Need<LearningPathInputModel>(), path.Need<LearningPathGame>());

        // Whoever watches the film of the world doesn't rest.
        _reminder = Node.Add(new Reminder { Seconds = RestSeconds, Say = Remind, IsBusy = () => IsOutOfPlace || !_path.IntroComplete.HasFired });
    }

    protected override void OnUpdate() => _touchedAt = Pointer.IsHeld ? Time.Now : _touchedAt;

    private void Remind()
    {
        if (Time.Now - _touchedAt < RestSeconds / 2)
        {
            SayAgain(); // Whoever taps what lies beside the path is left where it plays.
            return;
        }

        if (_path is { } path && path.GoToWhatIsNext())
        {
            Speak(LetsGo);
            return;
        }

        _path?.CameraController.SwitchToCenteredCamera();
        SayAgain();
    }

    // Not every world has been recorded.
    private void Speak(string address)
    {
        if (IsOutOfPlace)
        {
            return; // The child hears it when it rests.
        }

        _hasSpoken = true;
        if (Assets.Exists(address))
        {
            Loop.Forget(Narrator.Say(address, Speakers.Kivo, Token));
        }
    }

    /// <summary>One says hello once.</summary>
    private sealed class Manners
    {
        public bool HasSaidHello { get; set; }
    }
}
