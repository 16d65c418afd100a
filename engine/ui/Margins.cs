/*
 * Holds four distances, one for each side, compared by value.
 */
namespace Zerin.Engine;

public readonly record struct Margins(float Left, float Top, float Right, float Bottom)
{
    public static Margins All(float width) => new(width, width, width, width);
}
