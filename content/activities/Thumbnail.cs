using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Activities;

/// <summary>The small picture of an activity on the path and in the book.</summary>
public static class Thumbnail
{
    private const int Side = 400;

    /// <summary>Shows a drawing of the package.</summary>
    public static Product Of(int id, string emoji) =>
        new($"content/thumbnails/{id}.png", emoji, () => Raster.Draw(emoji, EmojiSet.Size, EmojiSet.Size, Side / (float)EmojiSet.Size));

    /// <summary>Looks at one thing of a scene from nearby.</summary>
    /// <param name="thing">Stands in the middle, as far as the edges of the scene allow.</param>
    /// <param name="width">What is seen of the scene.</param>
    public static Product Of(int id, SceneDrawing scene, Thing thing, float width, Action<SKCanvas> draw) =>
        new($"content/thumbnails/{id}.png", $"{scene.Whole} {thing.Word} {width}", () =>
        {
            var corner = Vector2.Clamp(thing.Middle - new Vector2(width / 2), Vector2.Zero, new Vector2(scene.Width, scene.Height) - new Vector2(width));
            return Raster.Draw(Side, Side, canvas =>
            {
                canvas.Scale(Side / width);
                canvas.Translate(-corner.X, -corner.Y);
                draw(canvas);
            });
        });
}
