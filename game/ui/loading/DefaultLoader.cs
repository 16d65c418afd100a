using App.UI.Loading;
using Zerin.Engine;

namespace App.Loading;

/// <summary>Straight through a cloud: the quick way from one place to the next.</summary>
public sealed class DefaultLoader : FullLoader
{
    private const float Far = 1.15f;

    public required UiNode Sky { get; init; }

    protected override void Come()
    {
        base.Come();
        Sky.Scale = new(Far);
        Sky.ScaleTo(1, TweenTime).Eased(Ease.CubicOut);
    }

    protected override void Go()
    {
        base.Go();
        Sky.ScaleTo(Far, TweenTime).Eased(Ease.QuadIn);
    }
}
