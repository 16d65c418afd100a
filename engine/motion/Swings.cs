using System.Numerics;

namespace Zerin.Engine;

/// <summary>A way to and fro that begins and ends at zero.</summary>
internal sealed class Swings
{
    private readonly Vector2[] _turns;

    private Swings(int count) => _turns = new Vector2[count + 2];

    public static int Count(float seconds, int vibrato) => Math.Max(2, (int)MathF.Round(seconds * vibrato));

    /// <summary>Each swing goes roughly to the other side of the one before.</summary>
    public static Swings Trembling(Vector2 strength, int count, float randomness, bool fadeOut)
    {
        var swings = new Swings(count);
        var angle = strength.Y == 0 ? 0 : strength.X == 0 ? 90 : Dice.Float(0, 360);
        for (var i = 0; i < count; i++)
        {
            var left = fadeOut ? 1 - (i / (float)count) : 1;
            var bend = Dice.Float(-randomness, randomness) / 2;
            var (sin, cos) = MathF.SinCos((angle + (180 * i) + bend) * MathF.PI / 180);
            swings._turns[i + 1] = new Vector2(cos, sin) * strength * left;
        }

        return swings;
    }

    /// <summary>The first swing has the whole strength; each one after it less, to alternating sides.</summary>
    public static Swings Springing(Vector2 strength, int count, float elasticity)
    {
        var swings = new Swings(count);
        for (var i = 0; i < count; i++)
        {
            var left = 1 - (i / (float)count);
            swings._turns[i + 1] = strength * left * left * (i % 2 == 0 ? 1 : -elasticity);
        }

        return swings;
    }

    public Vector2 At(float share)
    {
        var place = share * (_turns.Length - 1);
        var turn = Math.Clamp((int)place, 0, _turns.Length - 2);
        return Vector2.Lerp(_turns[turn], _turns[turn + 1], Ease.SineInOut.Curve(place - turn));
    }
}
