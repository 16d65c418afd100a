using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A box with round corners: the ground of cards, panels and buttons.</summary>
public sealed class Plate : Drawing
{
    private const float ShineWidth = 8;
    private const float ShineStrength = 0.35f;

    /// <summary>For a plate whose ends are half circles.</summary>
    public const float Pill = float.PositiveInfinity;

    public Ink Fill { get; set => Change(ref field, value); } = Palette.Paper;

    public float Radius { get; set => Change(ref field, value); } = Corner.Card;

    public Shadow Shadow { get; set => Change(ref field, value); }

    /// <summary>Height of a darker edge at the bottom, which belongs to the box.</summary>
    public float LipHeight { get; set => Change(ref field, value); }

    public Colour Lip { get; set => Change(ref field, value); } = Palette.PaperLip;

    /// <summary>A line inside the edge; 0 for none.</summary>
    public float BorderWidth { get; set => Change(ref field, value); }

    public Colour Border { get; set => Change(ref field, value); } = Palette.Line;

    /// <summary>A thin light arc along the top.</summary>
    public bool HasShine { get; set => Change(ref field, value); }

    public override float Overhang => Shadow.Reach;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var face = new Rect(0, 0, size.X, size.Y - LipHeight);
        var radius = MathF.Min(Radius, MathF.Min(face.Width, face.Height) / 2);
        var outline = Outline.Box(face, radius);
        Shadow.Draw(pen, LipHeight > 0 ? Outline.Box(face with { Y = LipHeight }, radius) : outline);
        if (LipHeight > 0)
        {
            pen.Fill(Outline.Box(face with { Y = LipHeight }, radius), Lip);
        }

        // Its colour must not shine through at the rim of the border.
        pen.Fill(Outline.Box(face.Grown(-BorderWidth / 2), radius - (BorderWidth / 2)), Fill);
        if (HasShine)
        {
            using var _ = pen.Inside(outline);
            pen.Stroke(
                Outline.Box(new(-2, 3, face.Width + 4, face.Height + 20), radius), Colour.White.WithAlpha(ShineStrength), ShineWidth);
        }

        if (BorderWidth > 0)
        {
            pen.Stroke(Outline.Box(face.Grown(-BorderWidth / 2), radius - (BorderWidth / 2)), Border, BorderWidth);
        }
    }

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Redraw();
        }
    }
}
