using ContentPack.Building;
using ContentPack.Drawings;

namespace ContentPack.Activities;

/// <summary>The small picture of an activity on the path and in the book.</summary>
public static class Thumbnail
{
    private const int Side = 400;

    /// <summary>Looks at one thing of a scene from nearby.</summary>
    public static Product Of(int id, SceneDrawing scene, Thing thing, float width) =>
        new($"content/thumbnails/{id}.png", $"{scene.Whole} {thing.Word} {width}", () =>
        {
            using var picture = Raster.Read(scene.Whole);
            var left = Math.Clamp(thing.Middle.X - (width / 2), 0, scene.Width - width);
            var top = Math.Clamp(thing.Middle.Y - (width / 2), 0, scene.Height - width);
            return Raster.Draw(Side, Side, canvas =>
            {
                canvas.Scale(Side / width);
                canvas.Translate(-left, -top);
                canvas.DrawPicture(picture);
            });
        });
}
