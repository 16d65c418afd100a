using System.Numerics;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>Small questions about the screen and what lies on it.</summary>
public static class GuiUtilities
{
    private const float Aspect3x2 = 1.5f;
    private const float Aspect4x3 = 1.3333334f;
    private const float Aspect43x3 = 1.4333334f;
    private const float Aspect16x9 = 1.7777778f;
    private const float Aspect16x10 = 1.6f;
    private const float Aspect21x9 = 2.3333333f;
    private const float Margin = 0.03f;

    public enum AspectRatio
    {
        ASPECT_3x2 = 0,
        ASPECT_4x3 = 1,
        ASPECT_16x9 = 2,
        ASPECT_16x10 = 3,
        ASPECT_21x9 = 4,
        UNKNOWN = 5,
    }

    public static bool IsPointerOverUgui() => Pointer.IsOverUi;

    public static float GetAspectSize() => Screen.Width / Screen.Height;

    public static AspectRatio GetAspect() => GetAspect(GetAspectSize());

    public static AspectRatio GetAspect(float aspect) => aspect switch
    {
        _ when IsWithinMargin(aspect, Aspect3x2) => AspectRatio.ASPECT_3x2,
        _ when IsWithinMargin(aspect, Aspect4x3) || IsWithinMargin(aspect, Aspect43x3) => AspectRatio.ASPECT_4x3,
        _ when IsWithinMargin(aspect, Aspect16x9) => AspectRatio.ASPECT_16x9,
        _ when IsWithinMargin(aspect, Aspect16x10) => AspectRatio.ASPECT_16x10,
        _ when IsWithinMargin(aspect, Aspect21x9) || aspect > Aspect16x9 + Margin => AspectRatio.ASPECT_21x9,
        _ => AspectRatio.UNKNOWN,
    };

    public static bool IsWithinMargin(float currentAspect, float aspectToCompare) =>
        aspectToCompare - Margin < currentAspect && currentAspect < aspectToCompare + Margin;

    public static int GetColumnsInGridLayout(Grid grid) => CellsThatFit(
        BoxOf(grid).X, grid.Padding.Left + grid.Padding.Right, grid.CellSize.X, grid.Spacing.X);

    public static int GetRowsInGridLayout(Grid grid) => CellsThatFit(
        BoxOf(grid).Y, grid.Padding.Top + grid.Padding.Bottom, grid.CellSize.Y, grid.Spacing.Y);

    // A grid exactly as long as its cells holds one less. Cells that take no room would fit without end.
    private static int CellsThatFit(float length, float padding, float cell, float spacing)
    {
        var count = 1;
        while (cell + spacing > 0 && padding + ((count + 1) * cell) + (count * spacing) < length)
        {
            count++;
        }

        return count;
    }

    private static Vector2 BoxOf(Grid grid) => ((UiNode)grid.Node).BoxSize;
}
