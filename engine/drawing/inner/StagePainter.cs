/*
 * Draws one picture of the world: the scene tree is flattened into a sorted list, which each
 * camera then paints from back to front. Canvases at the end of that list are held back and
 * painted once, after the last camera. The list is kept between pictures and collected anew only
 * when the arrangement count differs, while sorting happens each time. Collecting and sorting must
 * come first, since the background colour, the covers and the split between world and canvases
 * depend on the order.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>Goes through cameras, sorted pictures and canvases from back to front.</summary>
internal sealed class StagePainter(Painter painter, Cameras cameras)
{
    private readonly PictureList _all = new();
    private readonly Covers _covers = new();
    private readonly CanvasPainter _canvases = new(painter);
    private Matrix3x2 _toSurface;
    private float _scale;
    /// <summary>
    /// Differs from a count that starts at zero, so that the first picture collects.
    /// </summary>
    private long _arrangement = -1;

    public void Paint(in Matrix3x2 toSurface, float scale)
    {
        (_toSurface, _scale) = (toSurface, scale);
        Arrange();
        var firstInFront = FindCanvasesInFront();
        var main = cameras.Main;
        painter.Press.Fill(Pen.ToSkia(cameras[0].Background with { A = 1 }));
        var all = painter.Free;
        _covers.Find(_all, firstInFront, cameras, toSurface, all, toSurface.M31 + (Screen.Width * scale));
        for (var i = 0; i < cameras.Count; i++)
        {
            Paint(_all, firstInFront, cameras[i], cameras[i].ToScreen * toSurface, cameras[i] == main, i);
        }

        // The cameras' passes leave behind the area set for their last picture, which would cut
        // off the canvases.
        painter.Free = all;
        for (var i = firstInFront; i < _all.Count; i++)
        {
            _canvases.Paint((Canvas)_all[i], _toSurface, _scale); // Found above to be one.
        }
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

        cameras.Sort();
        // Only the outer list; a group's own list is sorted when a camera comes to paint it.
        _all.Sort();
    }

    private static void Collect(Node node, PictureList list, bool isOnCanvas)
    {
        if (!node.ActiveInTree)
        {
            return;
        }

        if (!isOnCanvas && node.Get<SortingGroup>() is { IsSwitchedOn: true } group)
        {
            list.Add(group);
            // From here on the node's own pictures and those below it go into the group, so they
            // are sorted among themselves and take one place in the outer list.
            list = group.Pictures;
            list.Clear();
        }

        for (var i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is Canvas { IsSwitchedOn: true } canvas)
            {
                list.Add(canvas);
                // Renderers and groups below a canvas are passed over from here on, but further
                // canvases are still collected.
                isOnCanvas = true;
            }
        }

        for (var i = 0; i < node.Components.Count && !isOnCanvas; i++)
        {
            if (node.Components[i] is Renderer { IsSwitchedOn: true } renderer)
            {
                list.Add(renderer);
            }
        }

        for (var i = 0; i < node.Children.Count; i++)
        {
            Collect(node.Children[i], list, isOnCanvas);
        }
    }

    /// <summary>Canvases that nothing of the world covers also lie over all cameras. Gives the index of the first.</summary>
    private int FindCanvasesInFront()
    {
        // With hill, canvas, tree, canvas, canvas this gives 3: the canvas at 1 is left to the
        // main camera's pass.
        var first = _all.Count;
        while (first > 0 && _all[first - 1] is Canvas)
        {
            first--;
        }

        return first;
    }

    /// <summary>The paper of a page needn't be drawn below a picture that fills it.</summary>
    private static int FindFirstSeen(PictureList group)
    {
        var first = 0;
        while (first + 1 < group.Count && group[first] is SpriteRenderer below && group[first + 1] is SpriteRenderer { IsSolid: true } above && above.Bounds.Encloses(below.Bounds))
        {
            first++;
        }

        return first;
    }

    private void Paint(
        PictureList list, int count, Camera camera, in Matrix3x2 toSurface, bool isMain, int coverIndex = -1, int first = 0)
    {
        for (var i = first; i < count; i++)
        {
            if (coverIndex >= 0)
            {
                // Groups are painted without an index, so their pictures keep the area set for the
                // group as a whole.
                painter.Free = _covers.Of(coverIndex, i);
            }

            switch (list[i])
            {
                case Renderer renderer when camera.Sees(renderer.Node):
                    Paint(renderer, toSurface);
                    break;
                case SortingGroup group when camera.Sees(group.Node):
                    group.Pictures.Sort();
                    Paint(group.Pictures, group.Pictures.Count, camera, toSurface, isMain, first: FindFirstSeen(group.Pictures));
                    break;
                case Canvas canvas when isMain:
                    _canvases.Paint(canvas, _toSurface, _scale);
                    break;
            }
        }
    }

    private void Paint(Renderer renderer, in Matrix3x2 toSurface)
    {
        var depth = painter.Press.Depth;
        if (renderer.Mask is { } mask)
        {
            painter.BeginInside(mask.On(toSurface));
        }

        // The length of the transformed x axis stays right when turned: 200 pixels to a unit, at
        // 100 pixels per unit, gives 2.
        painter.Paint(renderer, toSurface, Screen.PixelsPerUnit, new Vector2(toSurface.M11, toSurface.M12).Length() / Screen.PixelsPerUnit, alpha: 1);
        painter.Press.EndTo(depth);
    }
}
