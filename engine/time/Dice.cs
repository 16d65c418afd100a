namespace Zerin.Engine;

/// <summary>The game's random numbers. The same seed gives the same draws in the same order.</summary>
public static class Dice
{
    public static int Int(int min, int maxExclusive) => Game.Current.Random.Next(min, maxExclusive);

    public static int IntInclusive(int min, int max) => (int)Game.Current.Random.NextInt64(min, max + 1L);

    /// <summary>Between the two, both ends included.</summary>
    public static float Float(float min, float max) =>
        min + (Game.Current.Random.Next(0, 1 << 24) / (float)((1 << 24) - 1) * (max - min));

    public static Guid NewGuid()
    {
        Span<byte> bytes = stackalloc byte[16];
        Game.Current.Random.NextBytes(bytes);
        bytes[7] = (byte)((bytes[7] & 0x0F) | 0x40);
        bytes[8] = (byte)((bytes[8] & 0x3F) | 0x80);
        return new Guid(bytes);
    }
}
