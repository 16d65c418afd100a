using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Two banks of clouds, which close from both sides and part again.</summary>
public class CloudLoader : FullLoader
{
    private static float Aside => ((Screen.Width + CloudBank.Width) / 2) + CloudBank.Reach;

    public required UiNode Left { get; init; }

    public required UiNode Right { get; init; }

    protected override float TweenTime => CloudBank.SlideSeconds;

    protected override void OnCreate()
    {
        base.OnCreate();
        (Left.LocalPosition, Right.LocalPosition) = (new(-Aside, 0, 0), new(Aside, 0, 0));
    }

    protected override void Come()
    {
        Layout.Alpha = 1;
        Slide(CloudBank.Width / 2, Ease.CubicOut);
    }

    protected override void Go() => Slide(Aside, Ease.CubicInOut);

    private void Slide(float x, Ease ease)
    {
        Left.MoveLocalXTo(-x, TweenTime).Eased(ease);
        Right.MoveLocalXTo(x, TweenTime).Eased(ease);
    }
}
