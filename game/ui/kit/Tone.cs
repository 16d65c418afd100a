using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The colours of something that can be pressed. At most three strong ones stand together.</summary>
/// <param name="Face">The top.</param>
/// <param name="Lip">The edge below.</param>
/// <param name="Content">Icon and text.</param>
/// <param name="HasShine">A thin light arc along the top.</param>
public sealed record Tone(Colour Face, Colour Lip, Colour Content, bool HasShine = true)
{
    /// <summary>Yes, go on, done. The one main button of a screen.</summary>
    public static readonly Tone Go = new(Palette.Go, Palette.GoLip, Palette.Paper);

    /// <summary>Play this now.</summary>
    public static readonly Tone Sun = new(Palette.Sun, Palette.SunLip, Palette.SunInk);

    /// <summary>Again, and arrows.</summary>
    public static readonly Tone Sky = new(Palette.Sky, Palette.SkyLip, Palette.Paper);

    public static readonly Tone Coral = new(Palette.Coral, Palette.CoralLip, Palette.Paper);
    public static readonly Tone Brand = new(Palette.Brand, Palette.BrandLip, Palette.Paper);

    /// <summary>Back, close, menu.</summary>
    public static readonly Tone Quiet = new(Palette.Paper, Palette.PaperLip, Palette.Ink, HasShine: false);

    public static readonly Tone Disabled = new(Palette.Lock, Palette.LockLip, Palette.Paper);
}
