/*
 * Runs a game whose only scene consists of the given root nodes, and reads colours from its
 * picture. The constructor names the sorting layers, loads the scene and steps twice, so a test
 * can ask Colours at once or Step further first. The Box methods make squares to put on the stage.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

/// <summary>A game of one scene, whose picture can be asked for colours. Places are pixels of the virtual screen.</summary>
internal sealed class Stage : IDisposable
{
    private readonly GameDriver _driver;

    public Stage(int width, int height, params Node[] roots)
    {
        _driver = new GameDriver(width: width, height: height);
        SortingLayers.Names = ["Back", SortingLayers.Default, "Front"];
        Scene.Register("Stage", () => roots);
        Scene.Load("Stage");
        _driver.Step(2);
    }

    public Game Game => _driver.Game;

    public static Sprite Box(float size, Colour colour) =>
        Sprite.Draw(size, size, pen => pen.Fill(Outline.Box(new(0, 0, size, size)), colour));

    public static Node Box(float size, Colour colour, Vector3 place, Action<SpriteRenderer>? change = null)
    {
        var renderer = new SpriteRenderer { Sprite = Box(size, colour) };
        // Runs before the renderer gets its node, so the scene never sees it unchanged.
        change?.Invoke(renderer);
        return new Node("Box", renderer) { LocalPosition = place };
    }

    public void Step(int count = 1) => _driver.Step(count);

    /// <summary>The colours at some places, as text: "FF0000" is red.</summary>
    public string[] Colours(params Vector2[] places)
    {
        using var taken = Game.Pictures.TakePicture();
        using var pixels = taken.Peek();
        var scale = taken.Height / Screen.Height;
        return [.. places.Select(place =>
        {
            // Places count from the bottom, rows of the picture from the top. With a picture 540
            // high and a screen of 1080, y = 100 is row 540 - 1 - 50 = 489.
            var colour = pixels.GetPixelColor((int)(place.X * scale), taken.Height - 1 - (int)(place.Y * scale));
            return $"{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
        })];
    }

    public string Colour(Vector2 place) => Colours(place)[0];

    public void Dispose() => _driver.Dispose();
}
