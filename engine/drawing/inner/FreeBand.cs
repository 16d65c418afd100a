namespace Zerin.Engine;

/// <summary>The rows of the surface, from top to bottom, in which a picture can still be seen.</summary>
internal readonly record struct FreeBand(float Top, float Bottom)
{
    /// <summary>What is left beside a cover that reaches from side to side, and up or down to the end.</summary>
    public FreeBand Without(Rect cover, float width)
    {
        // Of a surface the rectangle's lower edge is the one with the smaller y.
        if (cover.Left > 0 || cover.Right < width || cover.Height <= 0)
        {
            return this;
        }

        return cover.Top >= Bottom ? this with { Bottom = MathF.Min(Bottom, MathF.Max(Top, MathF.Ceiling(cover.Bottom))) }
            : cover.Bottom <= Top ? this with { Top = MathF.Max(Top, MathF.Floor(cover.Top)) }
            : this;
    }
}
