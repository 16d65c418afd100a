using App.Audio;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The game's character in the box of its node, as soon as its figure is read.</summary>
public sealed class CharacterFigure : Component
{
    private const string Jump = "08_Victory_Jump";

    /// <summary>It can be seen from now on.</summary>
    public event Action? Appeared;

    public required string Animation { get; init; }

    public bool JumpsWhenTapped { get; init; }

    protected override void OnCreate() => Loop.Forget(Appear(Token));

    private async Task Appear(CancellationToken ct)
    {
        if (!Assets.Exists($"figure_{Figures.Character}_skeleton"))
        {
            return;
        }

        await Figures.Load().WaitAsync(ct);
        var figure = new Skeleton { Data = Figures.Of(Figures.Character), TakesPointer = JumpsWhenTapped };
        Node.Add(figure);
        Node.Add(new Mouth { Figure = figure, Speaker = Speakers.Kivo });
        if (JumpsWhenTapped)
        {
            Node.Add(new Touchable()).Tapped += _ => JumpForJoy(figure);
        }

        figure.Set(0, Animation, loop: true);
        figure.Set(1, "blink", loop: true);
        Appeared?.Invoke();
    }

    private void JumpForJoy(Skeleton figure)
    {
        UiSounds.Play(UiSounds.Press);
        figure.Set(0, Jump, loop: false);
        figure.Add(0, Animation, loop: true);
    }
}
