namespace App.UI.Landscape;

/// <summary>The line of a row of hills: a long wave and a short one. Heights are pixels from the top of the screen.</summary>
/// <param name="Middle">Its height on average.</param>
/// <param name="Swing">How far the long wave goes up and down.</param>
/// <param name="Length">Of the long wave, as a share of its circle.</param>
/// <param name="Start">Where in the long wave the strip begins.</param>
/// <param name="SmallSwing">The same for the short wave.</param>
/// <param name="SmallLength">The same for the short wave.</param>
internal sealed record Ridge(float Middle, float Swing, float Length, float Start, float SmallSwing, float SmallLength)
{
    public static readonly Ridge MiddleHills = new(636, 34, 260, 0.6f, 14, 97);
    public static readonly Ridge NearHills = new(712, 26, 330, 2.4f, 10, 120);
    public static readonly Ridge Ground = new(776, 12, 300, 0, 5, 90);

    public float Highest => Middle - Swing - SmallSwing;

    public float At(float x) => Middle + (Swing * MathF.Sin((x / Length) + Start)) + (SmallSwing * MathF.Sin(x / SmallLength));
}
