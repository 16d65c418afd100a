namespace App.UI.Audio;

/// <summary>Turns volumes between 0 and 1, which feel even on a slider, into the mixer's decibels.</summary>
internal static class Decibels
{
    private const float Silence = -80;
    private const float FaintestVolume = 0.01f;
    private const float ConversionFactor = 30;

    public static float Of(float volume, bool isMuted) =>
        isMuted || volume <= FaintestVolume ? Silence : ConversionFactor * MathF.Log10(volume);

    public static float ToVolume(float decibels) =>
        decibels <= Silence ? 0 : MathF.Min(1, MathF.Pow(10, decibels / ConversionFactor));
}
