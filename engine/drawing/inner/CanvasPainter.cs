using System.Numerics;

namespace Zerin.Engine;

/// <summary>Draws what hangs below a canvas: parents before children, faded by groups and cut off by clips.</summary>
internal sealed class CanvasPainter(Painter painter)
{
    /// <summary>Draws a whole canvas.</summary>
    /// <param name="toSurface">Turns pixels of the screen into those of the surface.</param>
    /// <param name="scale">Pixels of the surface for one of the screen.</param>
    public void Paint(Canvas canvas, in Matrix3x2 toSurface, float scale)
    {
        var (depth, free) = (painter.Press.Depth, painter.Free);
        var alpha = 1f;
        // A canvas within a canvas is sorted by itself, but fades and is cut off with what it hangs on.
        for (var above = canvas.Node.Parent; above is not null && canvas.Root != canvas; above = above.Parent)
        {
            alpha *= AlphaOf(above);
            Clip(above, toSurface);
        }

        PaintBranch(canvas.Node, canvas.Node, toSurface, scale, alpha);
        painter.Press.EndTo(depth);
        painter.Free = free;
    }

    /// <summary>Draws a node and all below, but for canvases in between, which have an order of their own.</summary>
    private void PaintBranch(Node node, Node top, in Matrix3x2 toSurface, float scale, float alpha)
    {
        if (!node.ActiveInTree || (node != top && node.Get<Canvas>() is { IsSwitchedOn: true }))
        {
            return;
        }

        alpha *= AlphaOf(node);
        if (alpha <= 0)
        {
            return;
        }

        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Renderer { IsSwitchedOn: true } renderer)
            {
                painter.Paint(renderer, toSurface, pixelsPerUnit: 1, scale, alpha);
            }
        }

        var (depth, free) = (painter.Press.Depth, painter.Free);
        Clip(node, toSurface);
        var inside = node is UiNode { MovesByPixels: true } list ? toSurface * ToWholePixels(list.ToWorld * toSurface) : toSurface;
        for (var i = 0; i < node.Children.Count; i++)
        {
            PaintBranch(node.Children[i], top, inside, scale, alpha);
        }

        painter.Press.EndTo(depth);
        painter.Free = free;
    }

    private static float AlphaOf(Node node) => node.Get<CanvasGroup>() is { IsSwitchedOn: true } group ? group.Alpha : 1;

    private static Matrix3x2 ToWholePixels(in Matrix3x2 place) =>
        Matrix3x2.CreateTranslation(MathF.Round(place.M31) - place.M31, MathF.Round(place.M32) - place.M32);

    private void Clip(Node node, in Matrix3x2 toSurface)
    {
        if (node is not UiNode || node.Get<Clip>() is not { IsSwitchedOn: true } clip)
        {
            return;
        }

        var shape = clip.On(toSurface);
        // The rows of a long list that are scrolled away needn't be made.
        painter.Free = new(MathF.Max(painter.Free.Top, shape.Around.Bottom), MathF.Min(painter.Free.Bottom, shape.Around.Top));
        if (clip.Radius <= 0 && shape.Place is { M12: 0, M21: 0 })
        {
            // Clipping to whole pixels costs nothing.
            painter.Press.BeginArea(shape.Pixels);
        }
        else
        {
            painter.Press.BeginShape(shape);
        }
    }
}
