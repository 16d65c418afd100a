using System.Numerics;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Input;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>The pieces that are left, in a column that can be scrolled, and the one that is being carried to the board.</summary>
public sealed class DrawerViewController : Component
{
    private const float SMALL_PIECE_SIZE = 200;
    private const float SmallScreenWidth = 1440;

    private readonly List<DrawerPiece> _pool = [];

#pragma warning disable CS8618 // InitializeView is called before anything else.
    private PuzzleGameDataModel _gameData;
    private PuzzleGameAssetPreloader _assetPreloader;
#pragma warning restore CS8618
    private DraggableSystem? _copy;
    private DrawerPiece? _taken;
    private DrawerPiece? _scrolledFrom;
    private bool _canBeTaken;

    /// <summary>Lays the pieces out in the order in which they were added.</summary>
    public required UiNode Content { get; init; }

    public required Column Column { get; init; }

    public required ScrollView Scroll { get; init; }

    /// <summary>The part of the drawer in which pieces can be seen.</summary>
    public required UiNode View { get; init; }

    /// <summary>Keeps pieces that are not in the drawer. Nothing in it can be seen or touched.</summary>
    public required Node Holder { get; init; }

    public required PlaceLight Light { get; init; }

    /// <summary>By the place of the piece in its board.</summary>
    public IReadOnlyList<DrawerPiece> DraggablePool => _pool;

    /// <summary>The piece in the hand stands still.</summary>
    public bool IsPause { get; set; }

    public bool HoldsPiece => _taken is not null;

    public void InitializeView(PuzzleGameDataModel gameData, PuzzleGameAssetPreloader assetPreloader)
    {
        (_gameData, _assetPreloader) = (gameData, assetPreloader);
        gameData.OnPiecePickedUp += OnPiecePickedUpHandler;
        gameData.OnPiecePlaceSuccess += OnPiecePlaceSuccessHandler;
        _copy = new DraggableSystem(assetPreloader.DraggableReference.Result!, assetPreloader); // Registered with the game.
        Scroll.DragBegan += OnScrollBegan;
        Scroll.Dragged += OnScrolled;
        Scroll.DragEnded += OnPieceDragEndHandler;
        ShowPieces();
        IsPause = true;
    }

    /// <summary>Shows the pieces of the new level. Those made for earlier levels are used again.</summary>
    public void OnLevelSwitch()
    {
        foreach (var piece in _pool)
        {
            Park(piece);
        }

        ShowPieces();
    }

    public void SetPiecesIsSelectable(bool isSelectable)
    {
        _canBeTaken = isSelectable;
        if (!isSelectable)
        {
            LetGo();
        }
    }

    public void OnPieceDragStartHandler(PointerEvent e)
    {
        if (e.Dragged?.Get<DrawerPiece>() is { } piece)
        {
            Take(piece, e.Position);
        }
    }

    public void OnPieceDraggedHandler(PointerEvent e)
    {
        if (_taken is not null && _gameData.GetPieceById(_taken.Data.Id) is { } piece)
        {
            _copy?.SetTargetPosition(ToWorld(e.Position));
            Light.Show(_gameData.Fits(e.Position, piece));
        }
    }

    public void OnPieceDragEndHandler(PointerEvent e)
    {
        _scrolledFrom = null;
        if (LetGo() is not { } dropped || _gameData.GetPieceById(dropped.Data.Id) is not { } piece || _gameData.PlacePiece(e.Position, piece))
        {
            return;
        }

        dropped.SetTaken(true);
        Loop.Forget(Return(dropped));
    }

    public void OnPointerClickHandler(PointerEvent e)
    {
        // Whoever drags a piece and comes back to where it lay has heard it already.
        if (!e.IsDragging && e.Pressed?.Get<DrawerPiece>() is { } piece)
        {
            piece.Box.Scale = Vector2.One;
            piece.Box.Punch(new(0.08f), 0.3f, vibrato: 4);
            _gameData.ClickPiece(piece.Data.Id);
        }
    }

    public void OnPiecePickedUpHandler(PieceData piece) => _copy?.SetDragPlaceholder(piece.Id);

    public void OnPiecePlaceSuccessHandler(PieceData data)
    {
        if (_pool.Find(piece => piece.Data.Id == data.Id) is not { } placed)
        {
            return;
        }

        var below = Content.Children.Skip(placed.Node.SiblingIndex + 1).ToArray();
        var distance = ((UiNode)placed.Node).BoxSize.Y + Column.Spacing; // Its template makes it one.
        placed.Node.SetParent(Holder, keepWorld: false);
        foreach (var piece in below)
        {
            piece.Need<DrawerPiece>().ComeFrom(-distance);
        }
    }

    /// <summary>Each number below the length once, in random order.</summary>
    public static int[] CreateShuffledArray(int arrayLength)
    {
        var order = Enumerable.Range(0, arrayLength).ToArray();
        for (var i = 0; i < arrayLength; i++)
        {
            var other = Dice.Int(0, arrayLength);
            (order[i], order[other]) = (order[other], order[i]);
        }

        return order;
    }

    protected override void OnUpdate()
    {
        // A column that fits has nothing to scroll, so that its pieces can be taken in every direction.
        Scroll.ScrollsFromPieces = Content.BoxSize.Y > View.BoxSize.Y;
        if (!IsPause)
        {
            _copy?.OnUpdate(Time.DeltaTime);
        }
    }

    protected override void OnDestroy()
    {
        _copy?.Clear();
        Scroll.DragBegan -= OnScrollBegan;
        Scroll.Dragged -= OnScrolled;
        Scroll.DragEnded -= OnPieceDragEndHandler;
    }

    private static Vector2 ToWorld(Vector2 pixels)
    {
        var place = Camera.Main.ScreenToWorld(pixels);
        return new(place.X, place.Y);
    }

    private void ShowPieces()
    {
        _copy?.Initialize(_gameData.GameScaler);
        var count = _gameData.CurrentBoard.PieceCount;
        while (_pool.Count < count)
        {
            _pool.Add(CreateOnePiece(_pool.Count));
        }

        foreach (var i in CreateShuffledArray(count))
        {
            _pool[i].Node.SetParent(Content, keepWorld: false);
            _pool[i].Node.Active = true;
            ShowPicture(_pool[i], i);
        }

        Scroll.NormalisedPosition = Vector2.One;
        Relocate();
    }

    private void ShowPicture(DrawerPiece piece, int pieceNumber)
    {
        var sprite = _assetPreloader.PuzzlePiecesSprites[pieceNumber]!; // Loading fails when one is missing.
        if (_gameData.GameMode == Mode.Cutout)
        {
            piece.Show(sprite);
            return;
        }

        var (level, board) = (_gameData.CurrentBoard.Level, _assetPreloader.BoardSprite!.Size); // The same holds for the board.
        piece.ShowCell(sprite, board / PuzzlePivotData.GridOf(level), PuzzlePivotData.LevelPuzzlePivot[level - 1][pieceNumber]);
    }

    private DrawerPiece CreateOnePiece(int pieceNumber)
    {
        var piece = _assetPreloader.DrawerDraggableReference.Result!.Instantiate<DrawerPiece>(Holder); // Registered with the game.
        if (Screen.Width <= SmallScreenWidth)
        {
            ((UiNode)piece.Node).Size = new(SMALL_PIECE_SIZE); // Its template makes it one.
        }

        piece.Data.Id = pieceNumber + 1;
        var input = piece.Node.Need<PointerInputHandler>();
        input.onDragUpdateEvent += OnPieceDraggedHandler;
        input.onDragBeginEvent += OnPieceDragStartHandler;
        input.onDragEndEvent += OnPieceDragEndHandler;
        input.onPointerClickEvent += OnPointerClickHandler;
        return piece;
    }

    /// <summary>Finds out where on the screen the pieces belong, once for each board.</summary>
    private void Relocate()
    {
        ref var board = ref _gameData.BoardDatas[_gameData.CurrentLevel];
        if (board.IsPieceRelocated)
        {
            return;
        }

        for (var i = 0; i < board.PieceCount; i++)
        {
            var sprite = _assetPreloader.PuzzlePiecesSprites[i]!; // Loading fails when one is missing.
            if (_gameData.GameMode == Mode.Jigsaw)
            {
                board.JigsawSetPieceCoordinatesToCenter(Camera.Main, sprite, i, _gameData.GameScaler);
            }
            else
            {
                board.CutoutSetPieceCoordinatesToCenter(Camera.Main, sprite, i, _gameData.GameScaler);
            }
        }

        board.IsPieceRelocated = true;
    }

    private void Park(DrawerPiece piece)
    {
        piece.Node.SetParent(Holder, keepWorld: false);
        piece.Node.Active = false;
    }

    private void Take(DrawerPiece piece, Vector2 at)
    {
        if (!_canBeTaken || _copy is null || _gameData.GetPieceById(piece.Data.Id) is not { } data)
        {
            return;
        }

        LetGo();
        _taken = piece;
        _gameData.PickUpPiece(piece.Data.Id);
        _copy.StartDrag(ToWorld(at), piece.Scale / _gameData.GameScaler);
        Light.Prepare(piece.Picture.Sprite, data, _gameData.GameScaler);
        piece.SetTaken(true);
        UiSounds.Play("sound_pick_up");
    }

    /// <summary>Opens the hand, whatever happened to the game meanwhile. Gives the piece that was in it.</summary>
    private DrawerPiece? LetGo()
    {
        var piece = _taken;
        _taken = null;
        _copy?.EndDrag();
        Light.Hide();
        piece?.SetTaken(false);
        return piece;
    }

    private async Task Return(DrawerPiece piece)
    {
        await _copy!.Return(ToWorld(piece.Middle), piece.Scale / _gameData.GameScaler); // There was something to drop.
        if (_taken != piece)
        {
            piece.SetTaken(false);
        }
    }

    // A finger that first moves along the column scrolls it. When it then leaves the drawer, it meant to take the piece.
    private void OnScrollBegan(PointerEvent e) => _scrolledFrom = e.Pressed?.Get<DrawerPiece>();

    private void OnScrolled(PointerEvent e)
    {
        if (_taken is null && _scrolledFrom is { } piece && e.Position.X < View.WorldCorners()[0].X)
        {
            Take(piece, e.Position);
            _scrolledFrom = null;
        }

        OnPieceDraggedHandler(e);
    }
}
