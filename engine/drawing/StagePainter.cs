/*
 * Draws a frame, or one branch alone, onto a Skia canvas. Both public Paint methods first store
 * the canvas, matrix and scale, which the private ones read. For a whole frame, Arrange collects
 * and sorts the pictures, each camera goes through the list, and the overlays at its end follow
 * after all cameras. World pictures are painted from the sorted list, those on a canvas by walking
 * its nodes. The painter gathers what it is given, so Flush has to come before a clip or layer
 * begins or ends.
 */
using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Goes through cameras, sorted pictures and canvases from back to front.</summary>
internal sealed class StagePainter(Painter painter, Cameras cameras) : IDisposable
{
    private const float WorldPixelsPerUnit = 100;

    private readonly PictureList _all = new();
    private readonly Covers _covers = new();
    private readonly SKPaint _keepInside = new() { BlendMode = SKBlendMode.DstIn };
    private readonly SKPaint _keepOutside = new() { BlendMode = SKBlendMode.DstOut };
    private readonly SKRoundRect _roundBox = new();
    private SKCanvas? _canvas;
    private Matrix3x2 _toSurface;
    private float _scale;
    private long _arrangement = -1;

    private SKCanvas Canvas => _canvas ?? throw new InvalidOperationException("Nothing is being drawn now.");

    public void Paint(SKCanvas canvas, in Matrix3x2 toSurface, float scale)
    {
        (_canvas, _toSurface, _scale) = (canvas, toSurface, scale);
        // Sorting comes first: the search for canvases in front looks at the end of the sorted
        // list, and cameras[0] is read after it.
        Arrange();
        var firstInFront = FindCanvasesInFront();
        var main = cameras.Main;
        canvas.Clear(Pen.ToSkia(cameras[0].Background with { A = 1 }));
        var all = painter.Free;
        _covers.Find(_all, firstInFront, cameras, toSurface, all, toSurface.M31 + (Screen.Width * scale));
        for (var i = 0; i < cameras.Count; i++)
        {
            Paint(_all, firstInFront, cameras[i], cameras[i].ToScreen * toSurface, cameras[i] == main, i);
        }

        // The loop set Free anew for each picture, and the canvases in front need the value from
        // before it.
        painter.Free = all;
        for (var i = firstInFront; i < _all.Count; i++)
        {
            Paint((Canvas)_all[i], _toSurface); // Found above to be one.
        }
    }

    /// <summary>Draws one branch alone, as if nothing else were there.</summary>
    public void Paint(Node branch, SKCanvas canvas, in Matrix3x2 toSurface, float scale)
    {
        (_canvas, _toSurface, _scale) = (canvas, toSurface, scale);
        // Fading and clips from above the branch are left out: alpha starts at 1 and the walk
        // begins at the branch.
        if (branch.GetAbove<Canvas>() is { } above)
        {
            PaintBranch(branch, above, toSurface, alpha: 1);
            return;
        }

        var list = new PictureList();
        Collect(branch, list, isOnCanvas: false);
        list.Sort();
        Paint(list, list.Count, camera: null, toSurface, isMain: true);
    }

    public void Dispose()
    {
        _keepInside.Dispose();
        _keepOutside.Dispose();
        _roundBox.Dispose();
    }

    /// <summary>Collects what there is to draw, when anything came or went, and sorts it.</summary>
    private void Arrange()
    {
        if (_arrangement != Picture.Arrangement)
        {
            _arrangement = Picture.Arrangement;
            _all.Clear();
            foreach (var root in Game.Current.Scenes.AllRoots)
            {
                Collect(root, _all, isOnCanvas: false);
            }
        }

        // Sorting runs even when the collected pictures stayed the same, so a changed order shows
        // without collecting anew.
        cameras.Sort();
        _all.Sort();
    }

    private static void Collect(Node node, PictureList list, bool isOnCanvas)
    {
        if (!node.ActiveInTree)
        {
            return;
        }

        // The group stands in the outer list as one picture, and what lies below it goes into its
        // own list. Only this call's variable changes, so the node's siblings still go to the
        // outer one.
        if (!isOnCanvas && node.Get<SortingGroup>() is { IsSwitchedOn: true } group)
        {
            list.Add(group);
            list = group.Pictures;
            list.Clear();
        }

        // Canvases are looked for before renderers, so that the order of components doesn't
        // matter: with a canvas on the node, its renderers are left to PaintBranch.
        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Canvas { IsSwitchedOn: true } canvas)
            {
                list.Add(canvas);
                isOnCanvas = true;
            }
        }

        for (var i = 0; i < node.Components.Count && !isOnCanvas; i++)
        {
            switch (node.Components[i])
            {
                case Renderer { IsSwitchedOn: true } renderer:
                    list.Add(renderer);
                    break;
                case SpriteMask { IsSwitchedOn: true } mask:
                    // Masks go to the list they are found in, so they act only on the pictures of
                    // that list.
                    list.Masks.Add(mask);
                    break;
            }
        }

        for (var i = 0; i < node.Children.Count; i++)
        {
            Collect(node.Children[i], list, isOnCanvas);
        }
    }

    /// <summary>Overlays that nothing of the world covers also lie over all cameras. Gives the index of the first.</summary>
    private int FindCanvasesInFront()
    {
        // Counts back from the end. For sprite, overlay, sprite, overlay, overlay it gives 3; the
        // overlay at 1 is drawn among the world's pictures instead. Without any at the end it
        // gives the count, and nothing is drawn after the cameras.
        var first = _all.Count;
        while (first > 0 && _all[first - 1] is Canvas { Root.Kind: CanvasKind.Overlay })
        {
            first--;
        }

        return first;
    }

    /// <summary>Without a camera everything is seen.</summary>
    private void Paint(
        PictureList list, int count, Camera? camera, in Matrix3x2 toSurface, bool isMain, int coverIndex = -1)
    {
        for (var i = 0; i < count; i++)
        {
            // Pictures inside a group come with -1 and keep the value found for the group.
            if (coverIndex >= 0)
            {
                painter.Free = _covers.Of(coverIndex, i);
            }

            switch (list[i])
            {
                case Renderer { Mask: MaskMode.None } renderer:
                    Paint(renderer, camera, toSurface);
                    break;
                case Renderer { Mask: var mode }:
                    // The result is the index after the run, and the loop adds one itself: a run
                    // from 4 to 6 gives 7, so i becomes 6.
                    i = PaintMasked(list, i, count, mode, camera, toSurface) - 1;
                    break;
                case SortingGroup group when camera?.Sees(group.Node) ?? true:
                    group.Pictures.Sort();
                    Paint(group.Pictures, group.Pictures.Count, camera, toSurface, isMain);
                    break;
                case Canvas canvas when canvas.Root.Kind == CanvasKind.Overlay:
                    // Each camera's pass meets the overlay, but it may be drawn just once, and
                    // without the camera's matrix.
                    if (isMain)
                    {
                        Paint(canvas, _toSurface);
                    }

                    break;
                case Canvas canvas when (canvas.Root.Camera ?? cameras.Main) == camera:
                    Paint(canvas, toSurface);
                    break;
            }
        }
    }

    private void Paint(Renderer renderer, Camera? camera, in Matrix3x2 toSurface)
    {
        if (camera?.Sees(renderer.Node) ?? true)
        {
            painter.Paint(renderer, toSurface, WorldPixelsPerUnit, UsualScale(toSurface) / WorldPixelsPerUnit, alpha: 1);
        }
    }

    /// <summary>Draws all that follow with the same mask mode, then takes away what the masks don't show.</summary>
    private int PaintMasked(PictureList list, int first, int count, MaskMode mode, Camera? camera, in Matrix3x2 toSurface)
    {
        var end = first;
        while (end < count && list[end] is Renderer next && next.Mask == mode)
        {
            end++;
        }

        // Without masks nothing is inside one, so the run is passed over.
        if (list.Masks.Count == 0 && mode == MaskMode.VisibleInside)
        {
            return end;
        }

        painter.Flush();
        // Nothing outside the masks stays visible in the first case, so their area is enough; in
        // the other the pictures themselves set it.
        var area = mode == MaskMode.VisibleInside ? AreaOf(list.Masks, toSurface) : AreaOf(list, first, end, toSurface);
        Canvas.Save();
        Canvas.ClipRect(area);
        // This layer keeps the pictures apart from what is already drawn, which the masks would
        // otherwise cut too.
        Canvas.SaveLayer(area, null);
        for (var i = first; i < end; i++)
        {
            Paint((Renderer)list[i], camera, toSurface); // The loop above has seen that it is one.
        }

        painter.Flush();
        // The masks gather in a second layer that is blended as one. With DstIn drawn singly, a
        // second mask would wipe out what only the first one shows.
        Canvas.SaveLayer(area, mode == MaskMode.VisibleInside ? _keepInside : _keepOutside);
        foreach (var mask in list.Masks)
        {
            painter.Paint(mask, toSurface, UsualScale(toSurface) / WorldPixelsPerUnit);
        }

        painter.Flush();
        // In turn: the masks cut the pictures, the result goes onto the surface, and the clip
        // ends.
        Canvas.Restore();
        Canvas.Restore();
        Canvas.Restore();
        return end;
    }

    // A layer is as large as it is told to be, and a large one is slow.
    private static SKRect AreaOf(List<SpriteMask> masks, in Matrix3x2 toSurface)
    {
        Rect? area = null;
        foreach (var mask in masks)
        {
            var place = (mask.Sprite?.Bounds ?? default).Through(mask.Node.ToWorld * toSurface);
            area = area?.Joined(place) ?? place;
        }

        return Outline.ToSkia((area ?? default).Grown(1));
    }

    private static SKRect AreaOf(PictureList list, int first, int end, in Matrix3x2 toSurface)
    {
        Rect? area = null;
        for (var i = first; i < end; i++)
        {
            var place = ((Renderer)list[i]).Bounds.Through(toSurface); // Only renderers can be masked.
            area = area?.Joined(place) ?? place;
        }

        return Outline.ToSkia((area ?? default).Grown(1));
    }

    private void Paint(Canvas canvas, in Matrix3x2 toSurface)
    {
        // Saved once here, so that one call undoes however many clips the loop adds.
        var saved = Canvas.Save();
        var alpha = 1f;
        // A canvas within a canvas is sorted by itself, but fades and is cut off with what it hangs on.
        for (var above = canvas.Node.Parent; above is not null && canvas.Root != canvas; above = above.Parent)
        {
            alpha *= AlphaOf(above);
            Clip(above, toSurface);
        }

        PaintBranch(canvas.Node, canvas, toSurface, alpha);
        painter.Flush();
        Canvas.RestoreToCount(saved);
    }

    private void PaintBranch(Node node, Canvas canvas, in Matrix3x2 toSurface, float alpha)
    {
        // A canvas below this one is in the list by itself and would be drawn twice.
        if (!node.ActiveInTree || (node != canvas.Node && node.Get<Canvas>() is { IsSwitchedOn: true }))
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
                painter.Paint(renderer, toSurface, pixelsPerUnit: 1, _scale, alpha);
            }
        }

        // The node's own pictures are painted by now, so its clip cuts only its children.
        var saved = Canvas.SaveCount;
        var clips = Clip(node, toSurface);
        for (var i = 0; i < node.Children.Count; i++)
        {
            PaintBranch(node.Children[i], canvas, toSurface, alpha);
        }

        if (clips)
        {
            painter.Flush();
            Canvas.RestoreToCount(saved);
        }
    }

    /// <summary>
    /// True means that the canvas was saved and clipped, and that the caller has to flush and
    /// restore it.
    /// </summary>
    private bool Clip(Node node, in Matrix3x2 toSurface)
    {
        if (node is not UiNode box || node.Get<Clip>() is not { IsSwitchedOn: true } clip)
        {
            return false;
        }

        painter.Flush();
        Canvas.Save();
        var place = box.ToWorld * toSurface;
        var area = Outline.ToSkia(box.Box);
        if (clip.Radius <= 0 && place is { M12: 0, M21: 0 })
        {
            // Clipping to whole pixels costs nothing, and a scrolled list has no half rows.
            var (a, b) = (Vector2.Transform(new(area.Left, area.Top), place), Vector2.Transform(new(area.Right, area.Bottom), place));
            Canvas.ClipRect(new SKRect(
                MathF.Round(MathF.Min(a.X, b.X)), MathF.Round(MathF.Min(a.Y, b.Y)),
                MathF.Round(MathF.Max(a.X, b.X)), MathF.Round(MathF.Max(a.Y, b.Y))));
            return true;
        }

        // The clip is set in the box's own coordinates. Putting back the matrix alone keeps the
        // clip, which Restore would drop as well.
        var before = Canvas.TotalMatrix;
        Canvas.Concat(Painter.ToSkia(place));
        _roundBox.SetRect(area, clip.Radius, clip.Radius);
        Canvas.ClipRoundRect(_roundBox, antialias: true);
        Canvas.SetMatrix(before);
        return true;
    }

    private static float AlphaOf(Node node) => node.Get<CanvasGroup>() is { IsSwitchedOn: true } group ? group.Alpha : 1;

    /// <summary>
    /// Length of the x axis after the matrix, so a turn doesn't change it: M11 0 and M12 2 give 2.
    /// </summary>
    private static float UsualScale(in Matrix3x2 toSurface) => new Vector2(toSurface.M11, toSurface.M12).Length();
}
