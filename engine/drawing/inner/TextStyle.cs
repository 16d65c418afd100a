using System.Numerics;

namespace Zerin.Engine;

/// <summary>Everything on which the places of a text's letters depend. Sizes are pixels.</summary>
internal readonly record struct TextStyle(string Text, Font Font, float Size)
{
    /// <summary>Null where nothing bounds the text.</summary>
    public Vector2? Box { get; init; }
    public TextAlign Align { get; init; }
    public bool Wraps { get; init; }
    public bool ShrinksToFit { get; init; }
    public float LineSpacing { get; init; } = Label.UsualLineSpacing;
}
