using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Falls straight down, soft, in ink. The higher something lies, the further and softer.</summary>
public readonly record struct Shadow(float Offset, float Blur, float Strength)
{
    public static readonly Shadow None;
    public static readonly Shadow Card = new(6, 10, 0.14f);
    public static readonly Shadow Button = new(8, 10, 0.20f);
    public static readonly Shadow Tile = new(10, 14, 0.24f);
    public static readonly Shadow Popup = new(18, 26, 0.34f);
    public static readonly Shadow InHand = new(34, 26, 0.38f);

    /// <summary>How far it reaches over the edge of what throws it.</summary>
    public float Reach => Offset + (3 * Blur);

    public void Draw(Pen pen, Outline outline)
    {
        if (Strength > 0)
        {
            pen.Shadow(outline, Offset, Blur, Palette.Ink.WithAlpha(Strength));
        }
    }
}
