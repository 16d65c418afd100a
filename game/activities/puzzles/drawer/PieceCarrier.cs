using System.Numerics;
using App.Activities.Puzzles.Board;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Input;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles.Drawer;

/// <summary>Brings a piece from the drawer to the board under the finger, and back when it was dropped too far away.</summary>
/// <param name="view">The part of the drawer in which pieces can be seen.</param>
/// <param name="light">Shows where the piece in the hand belongs.</param>
public sealed class PieceCarrier(PuzzleGameDataModel gameData, PuzzleGameAssetPreloader assetPreloader, UiNode view, PlaceLight light)
{
    private readonly DraggableSystem _copy = new(assetPreloader.DraggableReference.Result!, assetPreloader); // Registered with the game.
    private DrawerPiece? _taken;
    private DrawerPiece? _scrolledFrom;

    /// <summary>Off opens the hand at once.</summary>
    public bool CanTake
    {
        get;
        set
        {
            field = value;
            if (!value)
            {
                LetGo();
            }
        }
    }

    public bool IsHolding => _taken is not null;

    /// <summary>In the world; after a drop, where the piece was let go.</summary>
    public Vector3 HandPlace => _copy.Place;

    /// <summary>Gets ready for a board, which may be shown in another size.</summary>
    public void Initialize() => _copy.Initialize(gameData.GameScaler);

    public void ListenTo(PointerInputHandler input)
    {
        input.onDragBeginEvent += OnPieceDragStartHandler;
        input.onDragUpdateEvent += OnPieceDraggedHandler;
        input.onDragEndEvent += OnPieceDragEndHandler;
        input.onPointerClickEvent += OnPointerClickHandler;
    }

    /// <summary>
    /// A finger that first moves along the column scrolls it. When it then leaves the drawer, it meant to take the piece.
    /// </summary>
    public void ListenTo(ScrollView scroll)
    {
        scroll.DragBegan += e => _scrolledFrom = e.Pressed?.Get<DrawerPiece>();
        scroll.Dragged += e => OnScrolled(scroll, e);
        scroll.DragEnded += OnPieceDragEndHandler;
    }

    public void OnPiecePickedUpHandler(PieceData piece) => _copy.SetDragPlaceholder(piece.Id);

    public void OnUpdate(float deltaTime) => _copy.OnUpdate(deltaTime);

    public void Clear() => _copy.Clear();

    private static Vector2 ToWorld(Vector2 pixels)
    {
        var place = Camera.Main.ScreenToWorld(pixels);
        return new(place.X, place.Y);
    }

    private void OnPieceDragStartHandler(PointerEvent e)
    {
        if (e.Dragged?.Get<DrawerPiece>() is { } piece)
        {
            Take(piece, e.Position);
        }
    }

    private void OnPieceDraggedHandler(PointerEvent e)
    {
        if (_taken is not null && gameData.GetPieceById(_taken.Data.Id) is { } piece)
        {
            _copy.SetTargetPosition(ToWorld(e.Position));
            light.Show(gameData.Fits(e.Position, piece));
        }
    }

    private void OnPieceDragEndHandler(PointerEvent e)
    {
        _scrolledFrom = null;
        if (LetGo() is { } dropped && gameData.GetPieceById(dropped.Data.Id) is { } piece && !gameData.PlacePiece(e.Position, piece))
        {
            Loop.Forget(Return(dropped));
        }
    }

    private void OnPointerClickHandler(PointerEvent e)
    {
        // Whoever drags a piece and comes back to where it lay has heard it already.
        if (!e.IsDragging && e.Pressed?.Get<DrawerPiece>() is { } piece)
        {
            piece.Box.Scale = Vector2.One;
            piece.Box.Punch(new(0.08f), 0.3f, vibrato: 4);
            gameData.ClickPiece(piece.Data.Id);
        }
    }

    private void OnScrolled(ScrollView scroll, PointerEvent e)
    {
        if (_scrolledFrom is { } piece && e.Position.X < view.WorldCorners()[0].X)
        {
            _scrolledFrom = null;
            scroll.LetGo();
            Take(piece, e.Position);
        }

        OnPieceDraggedHandler(e);
    }

    private void Take(DrawerPiece piece, Vector2 at)
    {
        if (!CanTake || gameData.GetPieceById(piece.Data.Id) is not { } data)
        {
            return;
        }

        LetGo();
        _taken = piece;
        gameData.PickUpPiece(piece.Data.Id);
        _copy.StartDrag(ToWorld(at), piece.Scale / gameData.GameScaler);
        light.Prepare(assetPreloader.Looks.LightOf(piece.Picture.Sprite!), data, gameData.GameScaler); // What can be taken can be seen.
        piece.SetTaken(true);
        UiSounds.Play(PuzzleSounds.PickUp);
    }

    /// <summary>Opens the hand, whatever happened to the game meanwhile. Gives the piece that was in it.</summary>
    private DrawerPiece? LetGo()
    {
        var piece = _taken;
        _taken = null;
        _copy.EndDrag();
        light.Hide();
        piece?.SetTaken(false);
        return piece;
    }

    private async Task Return(DrawerPiece piece)
    {
        UiSounds.Play(PuzzleSounds.Return);
        piece.SetTaken(true);
        await _copy.Return(ToWorld(piece.Middle), piece.Scale / gameData.GameScaler);
        if (_taken != piece)
        {
            piece.SetTaken(false);
        }
    }
}
