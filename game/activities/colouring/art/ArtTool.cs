using System.Numerics;
using App.Activities.Colouring.Art;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>Follows the finger over the picture. One tool is active at a time.</summary>
public abstract class ArtTool : Component
{
    private Vector2 _lastPos;
    private Vector2 _curPos;
    private bool _isFollowing;

    /// <summary>Shows the tool in the colour in which it paints.</summary>
    public required Renderer ToolRenderer { get; init; }

    public required TextureWriter TextureWriter { get; init; }

    /// <summary>Switched off while something else lies over the picture.</summary>
    public bool IsEnabled { get; set; }

    /// <summary>This touch has changed the picture.</summary>
    public bool IsPainting { get; private set; }

    protected Pixel Colour => Pixel.Of(ToolRenderer.Colour);

    /// <summary>How far two points may lie apart, in pixels of the screen, and still make one line.</summary>
    protected virtual float Step => float.MaxValue;

    public void SetToolColor(Colour color) => ToolRenderer.Colour = color;

    protected virtual void OnTapDown(Pixel[] pixels, PixelSpace space) { }

    protected virtual void OnDrag(Pixel[] pixels, PixelSpace space) { }

    /// <summary>One step that can be taken back, however often it is called and wherever the finger came in.</summary>
    protected void BeginStroke()
    {
        if (!IsPainting)
        {
            IsPainting = true;
            TextureWriter.CommitAction();
        }
    }

    protected override void OnUpdate()
    {
        // Where it is lifted, a quick finger has come far since the last step.
        var isLifted = Pointer.WentUp && _isFollowing && !Pointer.OnlyLay;
        if (!IsEnabled || !TextureWriter.IsReady || !(Pointer.IsHeld || isLifted))
        {
            if (IsPainting && Pointer.OnlyLay)
            {
                TextureWriter.Undo();
            }

            (_isFollowing, IsPainting) = (false, false);
            return;
        }

        var point = Pointer.Position;
        if (!_isFollowing)
        {
            (_isFollowing, _lastPos, _curPos) = (true, point, point);
        }

        if (TextureWriter.IsWithinTexture(point))
        {
            Pointer.Keep();
        }

        if (Pointer.WentDown)
        {
            Paint(point, OnTapDown);
        }
        else
        {
            DragTo(point);
        }

        TextureWriter.ApplyToTexture();
        if (isLifted)
        {
            (_isFollowing, IsPainting) = (false, false);
        }
    }

    /// <summary>Whoever leaves the paper or comes back paints up to its edge.</summary>
    private void Paint(Vector2 place, Action<Pixel[], PixelSpace> operation)
    {
        if (TextureWriter.IsWithinTexture(place))
        {
            TextureWriter.GetPixelBufferFromScreenPos(place, operation);
        }
    }

    /// <summary>Through all points in between, on a curve that goes on from the last piece: a fast stroke has no corners.</summary>
    private void DragTo(Vector2 point)
    {
        var (from, way) = (_curPos, point - _curPos);
        var bend = (point - _lastPos) / 2;
        var steps = Math.Max(1, (int)MathF.Ceiling(way.Length() / Step));
        for (var i = 1; i <= steps; i++)
        {
            var t = (float)i / steps;

            // From a point with a direction to another one that is reached straight on.
            var place = from + (way * (t * t * (3 - (2 * t)))) + (bend * (t * (1 - t) * (1 - t))) - (way * (t * t * (1 - t)));
            Paint(place, OnDrag);
        }

        (_lastPos, _curPos) = (from, point);
    }
}
