using System.Text.Json.Nodes;
using ContentPack.Drawings;
using SkiaSharp;
using Zerin.Engine;

namespace ContentPack.Pets;

/// <summary>
/// Makes a pet that moves of its drawing: the skeleton with a skin for each coat, and a page of pictures for each, so that
/// the game loads only the coat it shows.
/// </summary>
public sealed class PetFigure
{
    /// <summary>A pet is shown up to twice as large as it is drawn.</summary>
    private const float Sharpness = 2;

    private const float HangingSwing = 0.8f;
    private const int PageWidth = 1400;
    private const int Gap = 4;

    private readonly PetDrawing _drawing;
    private readonly Dictionary<string, SKRectI> _places = [];
    private readonly int _pageHeight;

    public PetFigure(PetDrawing drawing, string acts)
    {
        _drawing = drawing;
        var cut = Cut(drawing.Kind.Colors[0]);
        var sizes = cut.Pictures.Select(static part => (part.Key, Size: SizeOf(part.Value)));
        foreach (var (part, size) in sizes.OrderByDescending(static part => part.Size.Height))
        {
            // Shelves: the parts stand in rows, the highest first.
            var last = _places.Count == 0 ? SKRectI.Create(0, Gap, 0, 0) : _places.Values.Last();
            var fits = last.Right + Gap + size.Width + Gap <= PageWidth;
            _places[part] = fits
                ? SKRectI.Create(last.Right + Gap, last.Top, size.Width, size.Height)
                : SKRectI.Create(Gap, _places.Values.Max(static place => place.Bottom) + Gap, size.Width, size.Height);
        }

        _pageHeight = _places.Values.Max(static place => place.Bottom) + Gap;
        var pages = new JsonObject();
        foreach (var coat in drawing.Kind.Colors)
        {
            var page = new JsonObject();
            foreach (var (part, place) in _places)
            {
                page.Add($"{coat.Name}/{part}", new JsonArray(place.Left, place.Top, place.Width, place.Height));
            }

            pages.Add(coat.Name, page);
        }

        Atlas = new JsonObject { ["pages"] = pages }.ToJsonString();
        Skeleton = Write(cut.Skeleton, acts).ToJsonString();
    }

    public string Atlas { get; }

    public string Skeleton { get; }

    public byte[] DrawPage(Coat coat)
    {
        var pictures = Cut(coat).Pictures;
        return Raster.Draw(PageWidth, _pageHeight, canvas =>
        {
            foreach (var (part, place) in _places)
            {
                using var picture = Raster.Read(pictures[part]);
                canvas.Save();
                canvas.Translate(place.Left, place.Top);
                canvas.Scale(Sharpness);
                canvas.DrawPicture(picture);
                canvas.Restore();
            }
        });
    }

    private static SKSizeI SizeOf(string svg)
    {
        using var picture = Raster.Read(svg);
        return new((int)MathF.Ceiling(picture.CullRect.Width * Sharpness), (int)MathF.Ceiling(picture.CullRect.Height * Sharpness));
    }

    private (JsonNode Skeleton, Dictionary<string, string> Pictures) Cut(Coat coat)
    {
        var (atlas, skeleton) = SvgFigure.Read(_drawing.Paint(coat)).Write();
        var pictures = JsonNode.Parse(atlas)!["drawings"]!.AsObject(); // As the engine writes it.
        return (JsonNode.Parse(skeleton)!, pictures.ToDictionary(static part => part.Key, static part => $"{part.Value}"));
    }

    private JsonNode Write(JsonNode skeleton, string acts)
    {
        var skin = skeleton["skins"]!["default"]!.AsObject(); // As the engine writes it.
        foreach (var picture in skin.SelectMany(static slot => slot.Value!.AsObject()))
        {
            picture.Value!["scale"] = new JsonArray(1 / Sharpness, 1 / Sharpness);
        }

        var animations = JsonNode.Parse(acts)!.AsObject();
        foreach (var (name, mood) in PetMoods.Write())
        {
            animations[name] = mood;
        }

        if (_drawing.Kind.Hanging)
        {
            HangEars(animations);
        }

        var coats = _drawing.Kind.Colors;
        var skins = new JsonObject { ["default"] = Dressed(skin, coats[0]) };
        foreach (var coat in coats)
        {
            skins.Add(coat.Name, Dressed(skin, coat));
        }

        skeleton["skins"] = skins;
        skeleton["animations"] = animations;
        return skeleton;
    }

    private static JsonObject Dressed(JsonObject skin, Coat coat)
    {
        var dressed = skin.DeepClone().AsObject();
        foreach (var picture in dressed.SelectMany(static slot => slot.Value!.AsObject()).Select(static picture => picture.Value!))
        {
            picture["region"] = $"{coat.Name}/{picture["region"]}";
        }

        return dressed;
    }

    /// <summary>Ears that hang fly up where others are laid back, and no mood can let them hang any lower.</summary>
    private static void HangEars(JsonObject animations)
    {
        var bones = animations.SelectMany(static act => act.Value!["bones"]!.AsObject());
        foreach (var (ear, movement) in bones.Where(static bone => bone.Key.StartsWith("ear-", StringComparison.Ordinal)))
        {
            foreach (var key in movement!["turn"]!.AsArray())
            {
                key![1] = ear.EndsWith("-mood", StringComparison.Ordinal) ? 0 : -HangingSwing * (float)key[1]!;
            }
        }
    }
}
