using System.Numerics;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>The pieces that lie on the board, in the order in which they came. Those of earlier boards are used again.</summary>
/// <param name="make">Makes one more.</param>
internal sealed class PlacedPieces(Func<Node> make)
{
    private const float SwellSeconds = 0.5f;
    private const float Swelling = 0.16f;
    private const float BetweenSeconds = 0.12f;

    private readonly Vector3 _outOfSight = new(1000, 1000, 0);

    private Node?[] _pieces = [];
    private PieceStats[] _stats = [];
    private int _next;

    public void MakeRoomFor(int count)
    {
        if (count > _pieces.Length)
        {
            Array.Resize(ref _pieces, count);
            Array.Resize(ref _stats, count);
        }
    }

    /// <summary>One more is placed. Null when all are.</summary>
    public Node? Add()
    {
        if (_next >= _pieces.Length)
        {
            return null;
        }

        var piece = _pieces[_next] ??= make();
        piece.Active = true;
        _stats[_next++] = PieceStats.Placed;
        return piece;
    }

    /// <summary>They swell one after the other, for joy. What left its place would show how pale that is.</summary>
    public void Swell(float afterSeconds)
    {
        for (var i = 0; i < _next; i++)
        {
            if (_pieces[i] is { } piece)
            {
                piece.Punch(piece.Scale * Swelling, SwellSeconds, vibrato: 4, elasticity: 0).After(afterSeconds + (i * BetweenSeconds));
            }
        }
    }

    /// <summary>They can no longer be seen, but still be tapped.</summary>
    public void Hide()
    {
        for (var i = 0; i < _next; i++)
        {
            _pieces[i]?.Need<SpriteRenderer>().Alpha = 0;
        }
    }

    public void Clear()
    {
        _next = 0;
        for (var i = 0; i < _pieces.Length; i++)
        {
            if (_stats[i] == PieceStats.Placed && _pieces[i] is { } piece)
            {
                Tween.Kill(piece);
                piece.Position = _outOfSight;
                piece.Active = false;
                _stats[i] = PieceStats.Idle;
            }
        }
    }

    public void Destroy()
    {
        foreach (var piece in _pieces)
        {
            piece?.Destroy();
        }
    }
}
