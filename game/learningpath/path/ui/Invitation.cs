using App.Audio;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.UI;

/// <summary>
/// Tells a child that can't read what to do now. Whenever it has rested for long it hears it once more, and sees its
/// companion again if it has dragged the path away.
/// </summary>
public sealed class Invitation : Component
{
    private const float RestSeconds = 12;

    // Nobody may be there any more.
    private const int MostReminders = 3;

    private readonly Dictionary<string, AssetHandle<AudioClip>> _voices = [];
    private LearningPathInputModel? _input;
    private CameraController? _view;
    private string? _address;
    private float _rested;
    private int _reminders;

    public void Say(string address)
    {
        Prepare(address);
        Loop.Forget(Speak(address));
    }

    /// <summary>For what most children do by themselves: says it only to one that rests.</summary>
    public void Prepare(string address) => (_address, _rested, _reminders) = (address, 0, 0);

    /// <summary>For a child that asks its companion.</summary>
    public void SayAgain()
    {
        _rested = 0;
        if (_address is { } address)
        {
            Loop.Forget(Speak(address));
        }
    }

    /// <summary>The child did it.</summary>
    public void End() => _address = null;

    protected override void OnStart()
    {
        var path = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY);
        (_input, _view) = (path.Need<LearningPathInputModel>(), path.Need<LearningPathGame>().CameraController);
    }

    protected override void OnUpdate()
    {
        if (Pointer.IsHeld)
        {
            _reminders = 0;
        }

        // Input is off while a popup asks for something else.
        if (Pointer.IsHeld || _input is not { AllowedInput: true })
        {
            _rested = 0;
        }
        else if (_reminders < MostReminders && (_rested += Time.DeltaTime) >= RestSeconds)
        {
            _reminders++;
            _view?.SwitchToCenteredCamera();
            SayAgain();
        }
    }

    protected override void OnDestroy()
    {
        foreach (var voice in _voices.Values)
        {
            voice.Release();
        }
    }

    private async Task Speak(string address)
    {
        if (!Assets.Exists(address))
        {
            return;
        }

        if (!_voices.TryGetValue(address, out var voice))
        {
            voice = _voices[address] = Assets.Load<AudioClip>(address);
        }

        if (await voice is { } clip && IsAlive)
        {
            GlobalContext.Need<IAudioPlayer>().PlayVoice(clip);
        }
    }
}
