using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The game's character in the box of its node, as soon as its figure is read.</summary>
public sealed class CharacterFigure : Component
{
    /// <summary>It can be seen from now on.</summary>
    public event Action? Appeared;

    public required string Animation { get; init; }

    protected override void OnCreate() => Loop.Forget(Appear(Token));

    private async Task Appear(CancellationToken ct)
    {
        if (!Assets.Exists($"figure_{Figures.Character}_skeleton"))
        {
            return;
        }

        await Figures.Load().WaitAsync(ct);
        var figure = new Skeleton { Data = Figures.Of(Figures.Character), TakesPointer = false };
        Node.Add(figure);
        figure.Set(0, Animation, loop: true);
        figure.Set(1, "blink", loop: true);
        Appeared?.Invoke();
    }
}
