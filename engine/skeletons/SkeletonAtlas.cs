/*
 * Turns the JSON text of an atlas into sprites by name. An entry under "pages" names a texture and
 * cuts regions out of it, while an entry under "drawings" holds an SVG text. Both go into one
 * dictionary, drawings last, so a drawing replaces a region of the same name.
 */
using System.Text.Json;

namespace Zerin.Engine;

/// <summary>The pictures of a figure: parts of textures, and drawings that stay sharp at every size.</summary>
internal static class SkeletonAtlas
{
    public static IReadOnlyDictionary<string, Sprite> Read(
        string name, string text, IReadOnlyDictionary<string, Texture> textures)
    {
        var sprites = new Dictionary<string, Sprite>();
        try
        {
            using var json = JsonDocument.Parse(text);
            foreach (var page in json.RootElement.Members("pages"))
            {
                // Regions of a page without a texture are left out of the result, so a later
                // lookup by their name finds nothing.
                if (textures.TryGetValue(page.Name, out var texture))
                {
                    AddRegions(page.Value, texture, sprites);
                }
            }

            foreach (var drawing in json.RootElement.Members("drawings"))
            {
                sprites[drawing.Name] = Sprite.FromSvg(drawing.Value.GetString() ?? "") ??
                    throw new FormatException($"the drawing '{drawing.Name}' is no SVG");
            }
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or IndexOutOfRangeException)
        {
            // A region with fewer than four numbers ends here too, so that the message names the
            // skeleton.
            throw new FormatException($"The atlas of skeleton '{name}' can't be read: {e.Message}", e);
        }

        return sprites;
    }

    private static void AddRegions(JsonElement page, Texture texture, Dictionary<string, Sprite> sprites)
    {
        foreach (var region in page.EnumerateObject())
        {
            // Programs for pictures count from the upper left corner, textures from the lower one.
            var (left, top, width, height) = (
                region.Value[0].GetSingle(), region.Value[1].GetSingle(), region.Value[2].GetSingle(), region.Value[3].GetSingle());
            // In a texture 256 high, a region with top 10 and height 50 gets its lower edge at 256
            // - 10 - 50 = 196.
            sprites[region.Name] = Sprite.Create(texture, new Rect(left, texture.Height - top - height, width, height));
        }
    }
}
