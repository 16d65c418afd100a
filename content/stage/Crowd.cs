using System.Numerics;

namespace ContentPack.Stage;

/// <summary>Where several of a kind stand: beside each other, or in two rows.</summary>
internal sealed class Crowd
{
    private const float WidthOfRow = 1080;
    private const float WidthOfTwoRows = 900;

    // Those behind look out over the others, each between two of them.
    private const float HeightOfSecondRow = 0.75f;
    private const float ShiftOfRows = 0.2f;

    // Of the room that each of them has. So they can be counted; those called big hide a little of each other instead.
    private const float ShareOfUsual = 0.9f;
    private const float ShareOfBig = 1.3f;
    private const float ShareOfHuge = 1.7f;
    private const float ShareInRows = 1.08f;

    // However many they are.
    private const float RoomOfDrop = 64;

    private readonly int _behind;
    private readonly int _inFront;
    private readonly float _distance;
    private readonly float _height;

    /// <param name="order">To all of them.</param>
    /// <param name="places">For how many there is room.</param>
    public Crowd(Order order, int places)
    {
        var hasRows = order.Says("rows");
        _behind = hasRows ? places / 2 : 0;
        _inFront = places - _behind;
        var width = hasRows ? WidthOfTwoRows : WidthOfRow;
        var size = StagePlaces.ThingSize * (StagePlaces.SizeOf(order.Words) ?? 1);
        Room = order.Says("rains") ? RoomOfDrop : width / _inFront;
        _distance = MathF.Min(size * 0.95f, Room);
        if (size > 2 * StagePlaces.ThingSize)
        {
            // Huge ones stand behind each other, each with its head before the next.
            Room *= ShareOfHuge;
            _distance = (width - (hasRows ? Room : Room * ShareOfHuge)) / (_inFront - 1);
        }

        _height = MathF.Min(size, Room * ShareInRows) * HeightOfSecondRow;
    }

    /// <summary>For each of them.</summary>
    public float Room { get; }

    /// <summary>How much of its room somebody fills who is so large.</summary>
    public static float ShareOf(Order order, float size) => order.Says("rains") ? 1
        : order.Says("rows") ? ShareInRows
        : size > 2 ? ShareOfHuge
        : size > 1 ? ShareOfBig
        : ShareOfUsual;

    /// <summary>From the middle of them all. Those behind come first.</summary>
    public Vector2 PlaceOf(int number)
    {
        if (_behind == 0)
        {
            return new(PlaceInRow(number, _inFront, 0), 0);
        }

        return number < _behind
            ? new(PlaceInRow(number, _behind, ShiftOfRows), _height)
            : new(PlaceInRow(number - _behind, _inFront, -ShiftOfRows), 0);
    }

    private float PlaceInRow(int number, int count, float shift) => (number - ((count - 1) / 2f) + shift) * _distance;
}
