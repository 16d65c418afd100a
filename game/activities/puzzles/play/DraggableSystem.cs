using System.Numerics;
using App.Activities.Puzzles.Play;
using App.Puzzles.Scripts.Core;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Gameplay;

/// <summary>The copy of a piece that follows the finger, while the piece itself waits in the drawer.</summary>
public sealed class DraggableSystem(NodeTemplate draggable, PuzzleGameAssetPreloader assetPreloader)
{
    private const float UnitsASecond = 20;
    private const float ReturnSeconds = 0.3f;

    private readonly HeldPiece _copy = draggable.Instantiate<HeldPiece>();
    private Vector2 _target;
    private Tween? _return;

    /// <summary>In the hand, or on its way back from there.</summary>
    public bool IsShown => _copy.Node.Active;

    /// <summary>Where it is in the world, or was when the hand opened. A fast finger is ahead of it.</summary>
    public Vector3 Place => _copy.Node.Position;

    public void Initialize(float gameScaler)
    {
        _copy.Node.Scale = new(gameScaler);
        EndDrag();
    }

    public void SetDragPlaceholder(int id)
    {
        var piece = assetPreloader.PuzzlePiecesSprites[id - 1]!; // Loading fails when one is missing.
        (_copy.Renderer.Sprite, _copy.Shadow.Sprite) = (piece, assetPreloader.Looks.ShadowOf(piece));
    }

    /// <param name="at">In the world.</param>
    /// <param name="fromScale">How large the piece is in the drawer, compared to the board.</param>
    public void StartDrag(Vector2 at, float fromScale = 1)
    {
        _return?.Kill();
        _target = at;
        _copy.Node.Position = new(at, 0);
        _copy.Node.Active = true;
        _copy.Lift(fromScale);
    }

    public void SetTargetPosition(Vector2 target) => _target = target;

    public void EndDrag()
    {
        _return?.Kill();
        _copy.Node.Active = false;
    }

    /// <summary>Glides back to where the piece was taken. Ends when it is there, or when another piece is taken.</summary>
    public Task Return(Vector2 to, float toScale)
    {
        _copy.Node.Active = true;
        _target = to;
        _copy.Lower(toScale, ReturnSeconds);
        _return = _copy.Node.MoveTo(new(to, 0), ReturnSeconds).Eased(Ease.CubicInOut).OnComplete(EndDrag);
        return _return.Ended;
    }

    public void OnUpdate(float deltaTime)
    {
        if (_return is { IsRunning: true })
        {
            return;
        }

        var position = new Vector2(_copy.Node.Position.X, _copy.Node.Position.Y);
        var (way, step) = (_target - position, UnitsASecond * deltaTime);
        var next = way.Length() <= step ? _target : position + (Vector2.Normalize(way) * step);
        _copy.Node.Position = new(next, 0);
    }

    public void Clear() => _copy.Node.Destroy();
}
