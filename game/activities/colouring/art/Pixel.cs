using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Zerin.Engine;

namespace App.Activities.Colouring.Art;

/// <summary>As the engine reads and writes the pixels of a texture.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public readonly record struct Pixel(byte R, byte G, byte B, byte A)
{
    public static Pixel Of(Colour colour) => new(ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(colour.A));

    /// <summary>All four at once: a picture has a million of them.</summary>
    public bool Equals(Pixel other) => Unsafe.BitCast<Pixel, uint>(this) == Unsafe.BitCast<Pixel, uint>(other);

    public override int GetHashCode() => Unsafe.BitCast<Pixel, int>(this);

    private static byte ToByte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * byte.MaxValue);
}
