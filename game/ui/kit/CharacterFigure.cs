using App.UI.Audio;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// The child's companion or one of its friends in the box of its node, as soon as the figure is read. Its mouth follows
/// its voice. All of them know the animations of content/figures/gestures.json: idle, wave, cheer, point and so on.
/// </summary>
public sealed class CharacterFigure : Component
{
    private const string Jump = "cheer";

    private string _resting = "idle";
    private string? _next;
    private Skeleton? _figure;

    /// <summary>It can be seen from now on.</summary>
    public event Action? Appeared;

    /// <summary>One of <see cref="Speakers"/>.</summary>
    public string Who { get; init; } = Speakers.Kivo;

    /// <summary>What it does all the time.</summary>
    public required string Animation
    {
        get => _resting;
        set
        {
            _resting = value;
            _figure?.MakeCurrent(value);
        }
    }

    public bool JumpsWhenTapped { get; init; }

    /// <summary>Among its neighbours in the world.</summary>
    public int Order { get; init; }

    protected override void OnCreate() => Loop.Forget(Appear(Token));

    /// <summary>Once; then it goes on as before.</summary>
    public void Play(string gesture)
    {
        if (_figure is null)
        {
            _next = gesture;
            return;
        }

        _figure.Set(0, gesture, loop: false);
        _figure.Add(0, _resting, loop: true);
    }

    private async Task Appear(CancellationToken ct)
    {
        var name = Figures.NameOf(Who);
        if (!Assets.Exists($"figure_{name}_skeleton"))
        {
            return;
        }

        await Figures.Load(name).WaitAsync(ct);
        _figure = new Skeleton { Data = Figures.Of(name), TakesPointer = JumpsWhenTapped, Order = Order };
        Node.Add(_figure);
        Node.Add(new Mouth { Figure = _figure, Speaker = Who });
        if (JumpsWhenTapped)
        {
            Node.Add(new Touchable()).Tapped += _ => JumpForJoy();
        }

        _figure.Set(0, _resting, loop: true);
        _figure.Set(1, "blink", loop: true);
        if (_next is not null)
        {
            Play(_next);
        }

        Appeared?.Invoke();
    }

    private void JumpForJoy()
    {
        UiSounds.Play(UiSounds.Press);
        Play(Jump);
    }
}
