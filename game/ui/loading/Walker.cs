using App.UI.Kit;
using Zerin.Engine;

namespace App.Loading;

/// <summary>The character, as soon as its figure is read.</summary>
internal sealed class Walker : Component
{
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
        figure.Set(0, "walk", loop: true);
        figure.Set(1, "blink", loop: true);
    }
}
