using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Every colour of the game's controls and texts. Backgrounds stay lighter and softer than what can be tapped.</summary>
public static class Palette
{
    /// <summary>Text, icons on white and every shadow. Nothing is pure black.</summary>
    public static readonly Colour Ink = Colour.Hex("#2B2F5E");

    /// <summary>Second line of a text, for adults and level names.</summary>
    public static readonly Colour SoftInk = Colour.Hex("#6A7099");

    public static readonly Colour Paper = Colour.Hex("#FFFFFF");
    public static readonly Colour Cream = Colour.Hex("#FFF6E6");
    public static readonly Colour PaperLip = Colour.Hex("#C6D0E8");

    public static readonly Colour Go = Colour.Hex("#2CC46B");
    public static readonly Colour GoLip = Colour.Hex("#1B9A50");
    public static readonly Colour Sun = Colour.Hex("#FFC93C");
    public static readonly Colour SunLip = Colour.Hex("#E8961A");
    public static readonly Colour SunInk = Colour.Hex("#8A4A0B");
    public static readonly Colour Sky = Colour.Hex("#2F9BEF");
    public static readonly Colour SkyLip = Colour.Hex("#1C74C4");

    /// <summary>"Try again", news and sad faces; never a whole screen.</summary>
    public static readonly Colour Coral = Colour.Hex("#FF7466");
    public static readonly Colour CoralLip = Colour.Hex("#D94E48");

    /// <summary>The character and the adults' lock.</summary>
    public static readonly Colour Brand = Colour.Hex("#7C66EA");
    public static readonly Colour BrandLip = Colour.Hex("#5A45C4");

    /// <summary>Locked or disabled.</summary>
    public static readonly Colour Lock = Colour.Hex("#C3CDE4");
    public static readonly Colour LockLip = Colour.Hex("#97A5C6");

    /// <summary>Thin lines.</summary>
    public static readonly Colour Line = Colour.Hex("#DCE3F2");

    /// <summary>Insides of fields and drawers.</summary>
    public static readonly Colour Field = Colour.Hex("#F1F5FC");

    /// <summary>Over the blurred scene behind popups.</summary>
    public static readonly Colour Dim = Colour.Hex("#1D2152").WithAlpha(0.55f);

    public static readonly Colour TintSky = Colour.Hex("#BDE7FB");
    public static readonly Colour TintPink = Colour.Hex("#FFD3DF");
    public static readonly Colour TintLeaf = Colour.Hex("#D9F3C9");
    public static readonly Colour TintPeach = Colour.Hex("#FFE2C6");
    public static readonly Colour TintLilac = Colour.Hex("#FAD6EE");
    public static readonly Colour TintMint = Colour.Hex("#DDF6E4");

    /// <summary>Grounds behind pictures, to be taken in turns.</summary>
    public static readonly IReadOnlyList<Colour> Tints = [TintSky, TintPink, TintLeaf, TintPeach, TintLilac, TintMint];

    public static readonly IReadOnlyList<Colour> Confetti = [Sun, Coral, Sky, Go, Colour.Hex("#FF9DC0"), Brand];
}
