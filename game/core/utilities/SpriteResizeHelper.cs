using Zerin.Engine;

namespace App.Utilities;

public static class SpriteResizeHelper
{
    /// <summary>The scale at which the target just fits into the frame.</summary>
    public static float GetRatioOfTargetImageAndFrame(Sprite targetSprite, Sprite frameSprite) =>
        GetRatioOfTargetImageAndFrameWithScale(targetSprite, frameSprite, 1);

    public static float GetRatioOfTargetImageAndFrameWithScale(Sprite targetSprite, Sprite frameSprite, float frameScale)
    {
        var ratio = frameSprite.Bounds.Size * frameScale / targetSprite.Bounds.Size;
        return MathF.Min(ratio.X, ratio.Y);
    }
}
