using System.Runtime.InteropServices;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>As the engine reads and writes the pixels of a texture.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public readonly record struct Pixel(byte R, byte G, byte B, byte A)
{
    public static Pixel Of(Colour colour) => new(ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(colour.A));

    private static byte ToByte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * byte.MaxValue);
}
