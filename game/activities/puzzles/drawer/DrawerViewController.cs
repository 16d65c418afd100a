using System.Numerics;
using App.Activities.Puzzles.Board;
using App.Activities.Puzzles.Drawer;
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

    // Leaves a gap to the next piece.
    private const float GreatestSize = 240;

    private readonly List<DrawerPiece> _pool = [];

#pragma warning disable CS8618 // InitializeView is called before anything else but the callbacks of the frame.
    private PuzzleGameDataModel _gameData;
    private PuzzleGameAssetPreloader _assetPreloader;
    private PieceCarrier _carrier;
#pragma warning restore CS8618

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

    /// <summary>From where a placed piece comes, in the world.</summary>
    public Vector3 HandPlace => _carrier.HandPlace;

    /// <summary>The piece in the hand stands still.</summary>
    public bool IsPause { get; set; }

    public void InitializeView(PuzzleGameDataModel gameData, PuzzleGameAssetPreloader assetPreloader)
    {
        (_gameData, _assetPreloader) = (gameData, assetPreloader);
        _carrier = new PieceCarrier(gameData, assetPreloader, View, Light);
        _carrier.ListenTo(Scroll);
        gameData.OnPiecePickedUp += _carrier.OnPiecePickedUpHandler;
        gameData.OnPiecePlaceSuccess += OnPiecePlaceSuccessHandler;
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

    public void SetPiecesIsSelectable(bool isSelectable) => _carrier.CanTake = isSelectable;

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

    /// <summary>A piece that could be taken now and can be seen whole, and its way to its place; null when there is none.</summary>
    public DragHint.Carriage? FindSuggestion()
    {
        if (_carrier is not { CanTake: true, IsHolding: false })
        {
            return null;
        }

        var top = View.WorldCorners()[1].Y;
        if (Content.Children.Select(static piece => piece.Need<DrawerPiece>()).FirstOrDefault(piece => piece.Middle.Y < top) is not { } piece)
        {
            return null;
        }

        var place = _gameData.CurrentBoard.Pieces[piece.Data.Id - 1].Coordinates;
        return new(piece.Picture.Sprite, piece.Middle, piece.Box.Size, place, piece.Box.Size / piece.Scale * _gameData.GameScaler);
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
        if (!IsPause)
        {
            _carrier?.OnUpdate(Time.DeltaTime);
        }
    }

    protected override void OnDestroy() => _carrier?.Clear();

    private void ShowPieces()
    {
        _carrier.Initialize();
        var count = _gameData.CurrentBoard.PieceCount;
        while (_pool.Count < count)
        {
            _pool.Add(CreateOnePiece(_pool.Count));
        }

        foreach (var i in CreateShuffledArray(count).Where(i => !_gameData.CurrentBoard.Pieces[i].Locked))
        {
            _pool[i].Node.SetParent(Content, keepWorld: false);
            _pool[i].Node.Active = true;
            var sprite = _assetPreloader.PuzzlePiecesSprites[i]!; // Loading fails when one is missing.
            _pool[i].Show(sprite, _assetPreloader.Looks, ScaleOf(sprite));
        }

        Scroll.NormalisedPosition = Vector2.One;
        Relocate();
    }

    /// <summary>The pieces of a jigsaw are cut to one size, whatever tabs they have; things are as large as there is room.</summary>
    private float ScaleOf(Sprite piece) => GreatestSize / (_gameData.GameMode == Mode.Jigsaw
        ? _assetPreloader.PuzzlePiecesSprites.Max(static sprite => sprite!.Size.Y) // Loading fails when one is missing.
        : MathF.Max(piece.Size.X, piece.Size.Y));

    private DrawerPiece CreateOnePiece(int pieceNumber)
    {
        var piece = _assetPreloader.DrawerDraggableReference.Result!.Instantiate<DrawerPiece>(Holder); // Registered with the game.
        if (Screen.Width <= SmallScreenWidth)
        {
            ((UiNode)piece.Node).Size = new(SMALL_PIECE_SIZE); // Its template makes it one.
        }

        piece.Data.Id = pieceNumber + 1;
        _carrier.ListenTo(piece.Node.Need<PointerInputHandler>());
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
}
