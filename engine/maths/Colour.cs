/*
 * Holds a colour as four floats and reads it from hex text. TryParse brings each accepted form to
 * eight digits in one 32-bit number, red highest and alpha lowest, and divides each byte by 255;
 * Hex builds on it and throws where it fails. No part is clamped, so sums and products can leave 0
 * to 1.
 */
using System.Globalization;

namespace Zerin.Engine;

/// <summary>A colour with straight alpha, each part from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    /// <summary>
    /// White without alpha: mixing from White to it changes alpha alone and does not darken on the
    /// way.
    /// </summary>
    public static readonly Colour Clear = new(1, 1, 1, 0);

    /// <summary>A colour written in code, such as Hex("#2B2F5E"). Text from outside goes through TryParse.</summary>
    public static Colour Hex(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is no colour.");

    /// <summary>Reads #RGB, #RGBA, #RRGGBB and #RRGGBBAA.</summary>
    public static bool TryParse(string? text, out Colour colour)
    {
        colour = Black;
        var digits = text?.Trim().TrimStart('#') ?? "";
        if (digits.Length is 3 or 4)
        {
            // Each digit is doubled, so 2BF becomes 22BBFF.
            digits = string.Concat(digits.Select(digit => $"{digit}{digit}"));
        }

        if (digits.Length is not (6 or 8) ||
            !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
        {
            return false;
        }

        if (digits.Length == 6)
        {
            // Makes room for a full alpha: 2B2F5E becomes 2B2F5EFF.
            value = (value << 8) | 0xFF;
        }

        colour = new((value >> 24) / 255f, ((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// The share is not clamped; 1.5 goes half the way again beyond the second colour.
    /// </summary>
    public static Colour Mix(Colour from, Colour to, float share) => new(
        from.R + ((to.R - from.R) * share), from.G + ((to.G - from.G) * share),
        from.B + ((to.B - from.B) * share), from.A + ((to.A - from.A) * share));

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
