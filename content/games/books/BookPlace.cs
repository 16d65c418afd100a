using System.Numerics;
using ContentPack.Drawings;
using ContentPack.Lessons;
using SkiaSharp;

namespace ContentPack.Games.Books;

/// <summary>Where a picture plays. What would stand behind a head there, as if it grew out of it, is left out of this picture.</summary>
internal static class BookPlace
{
    // The outermost leaves are thin.
    private const float ShareOfShape = 0.8f;

    private static readonly string[] Sky = ["cloud", "sun", "crescent-moon", "full-moon"];

    public static string Draw(Course course, string place, IEnumerable<PropDrawing> drawings)
    {
        var heads = drawings.Select(static drawing => drawing.Head).OfType<SKRect>().ToArray();
        return new SceneDrawing(course.Sources, $"books/places/{place}.svg", IsBehindHead).Whole;

        bool IsBehindHead(string name, Vector2 middle, float width)
        {
            var half = width * ShareOfShape / 2;
            var shape = new SKRect(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half);
            return !Sky.Contains(name) && Array.Exists(heads, head => head.IntersectsWith(shape));
        }
    }
}
