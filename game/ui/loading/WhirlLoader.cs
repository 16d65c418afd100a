using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>The inside of a portal. It opens from the middle, and lets the next world out the same way.</summary>
public sealed class WhirlLoader : FullLoader
{
    private const float Wide = 2.2f;

    public required UiNode Whirl { get; init; }

    protected override float TweenTime => 0.5f;

    protected override void Come()
    {
        base.Come();
        Whirl.Scale = new(0.4f);
        Whirl.ScaleTo(1, TweenTime).Eased(Ease.CubicOut);
    }

    protected override void Go()
    {
        base.Go();
        Whirl.ScaleTo(Wide, TweenTime).Eased(Ease.QuadIn);
    }
}
