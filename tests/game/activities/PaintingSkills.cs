/*
 * Two skills that paint for a simulated child, one with a bucket on a free canvas and one by
 * giving pieces their wanted colours. Use does one small turn and returns true if it painted, or
 * false if there was nothing to do or it could not be done yet. BucketChild remembers its canvas
 * and taps between turns, while PaintByChild looks for an unpainted piece afresh.
 */
using System.Numerics;
using App.ArtActivities.Scripts;
using App.PaintBy.Scripts;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Colouring;

/// <summary>Paints with the bucket, in one colour after the other, until it has had enough.</summary>
internal sealed class BucketChild : ISkill
{
    private static readonly string[] Colours = ["red", "yellow", "green", "blue"];
    /// <summary>
    /// The fixed seed gives the same places in each run.
    /// </summary>
    private readonly Random _random = new(1);
    private TextureWriter? _canvas;
    private int _taps;

    public bool Use(GameDriver game)
    {
        if (Scene.FindAll<TextureWriter>().FirstOrDefault(static canvas => canvas.IsReady) is not { } canvas)
        {
            return false;
        }

        // A new canvas starts the count again, but not before the tools can be reached.
        if (canvas != _canvas)
        {
            // The stars may lie over it already.
            if (game.TryFind("ToolSelector") is not { } tools || !game.IsReady(tools))
            {
                return false;
            }

            (_canvas, _taps) = (canvas, 0);
            game.Click(tools);
        }

        // Taps 1 to 24 paint; from the 25th on this canvas is left alone.
        if (++_taps > 24)
        {
            return false;
        }

        game.Click(Colours[_taps % Colours.Length]);
        // Shifts 0 to 1 into -0.5 to 0.5, as places are measured from the middle of the canvas:
        // 0.75 of the width lies a quarter to one side.
        var place = (new Vector2(_random.NextSingle(), _random.NextSingle()) - new Vector2(0.5f)) * canvas.GetSize();
        game.Click(Camera.Main.WorldToScreen(canvas.Node.Position + new Vector3(place * canvas.Node.WorldScale, 0)));
        return true;
    }
}

/// <summary>Gives each thing the colour that it wants.</summary>
internal sealed class PaintByChild : ISkill
{
    private const float Grid = 12;

    public bool Use(GameDriver game)
    {
        if (Scene.FindAll<PaintPiece>().FirstOrDefault(static piece => !piece.HasChanged) is not { } piece)
        {
            return false;
        }

        if (PlaceOn(piece) is not { } place)
        {
            return false;
        }

        // The label may be scrolled out of reach, and a click needs it in sight.
        if (!game.ScrollTo(game.Find(piece.Paint.Label)))
        {
            return false;
        }

        game.Click(piece.Paint.Label);
        game.Press(place);
        game.Step(2);
        game.Release(place);
        return true;
    }

    /// <summary>Its middle may well be a hole.</summary>
    private static Vector2? PlaceOn(PaintPiece piece)
    {
        var area = piece.Node.Need<Collider>().Bounds;
        // Goes over the screen row by row in steps of 12, and starts a new row once x has reached
        // the width.
        for (var (x, y) = (0f, 0f); y < Screen.Height; (x, y) = x < Screen.Width ? (x + Grid, y) : (0, y + Grid))
        {
            var point = Camera.Main.ScreenToWorld(new(x, y));
            // The bounds rule out most points cheaply. The collider under the point then has to be
            // the piece itself, not a hole or something that lies over it.
            if (area.Contains(new(point.X, point.Y)) && Pointer.ColliderAt(new(x, y))?.Node == piece.Node)
            {
                return new(x, y);
            }
        }

        return null;
    }
}
