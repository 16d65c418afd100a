using System.Numerics;
using App.Activities.Frame.Celebration;
using App.Activities.Puzzles;
using App.Activities.Puzzles.Board;
using App.Activities.Puzzles.Play;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Input;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>The board: its picture, the pieces that lie in their places, and the finished picture.</summary>
public sealed class DefaultViewController : Component
{
    public const string BOARD_LOCATOR_NAME = "BoardLocator";
    public const string COMPLETED_BOARD_NAME = "CompletedBoard";

    private const float DistanceFromCamera = 20;
    private const float PieceDepth = 10;
    private const float DepthBetweenPieces = 0.01f;
    private const float EmptyJigsawAlpha = 0.4f;
    private const float SnapSeconds = 0.14f;
    private const float SettleSeconds = 0.12f;
    private const float FinishSeconds = 0.4f;
    private const float SomersaultSeconds = 0.7f;
    private const float SomersaultHeight = 1.1f;

    private readonly Sprite _white = Sprite.Draw(100, 100, static pen => pen.Fill(Outline.Box(new(0, 0, 100, 100)), Palette.Paper));

#pragma warning disable CS8618 // InitializeView is called before anything else.
    private PuzzleGameDataModel _gameData;
    private PuzzleGameAssetPreloader _assetPreloader;
    private SpriteRenderer _board;
    private PlacedPieces _pieces;
#pragma warning restore CS8618
    private SpriteRenderer? _completed;
    private float _scale = 1;

    /// <summary>The board of a jigsaw fills it as far as its shape allows. Above it is room for the levels.</summary>
    public required UiNode GameArea { get; init; }

    /// <summary>The same for a cutout puzzle, which has no levels.</summary>
    public required UiNode CutoutArea { get; init; }

    /// <summary>Shines through the picture of an empty jigsaw, with the lines along which it is cut.</summary>
    public required SpriteRenderer WhiteBacking { get; init; }

    public required BoardFrame Frame { get; init; }

    public required BoardSheen Sheen { get; init; }

    /// <summary>Pieces come from there.</summary>
    public required DrawerViewController Drawer { get; init; }

    private UiNode Area => _gameData.GameMode == Mode.Jigsaw ? GameArea : CutoutArea;

    public void InitializeView(PuzzleGameDataModel gameData, PuzzleGameAssetPreloader assetPreloader)
    {
        (_gameData, _assetPreloader, _pieces) = (gameData, assetPreloader, new PlacedPieces(MakePiece));
        ResetBoard();
        gameData.OnPiecePlaceSuccess += OnPiecePlaceSuccess;
        _board = CreateBoard(BOARD_LOCATOR_NAME);
        var middle = Area.WorldCorners();
        _board.Node.Position = Camera.Main.ScreenToWorld((middle[0] + middle[2]) / 2, DistanceFromCamera);
        ShowBoard();
        var isJigsaw = gameData.GameMode == Mode.Jigsaw;
        WhiteBacking.Node.Active = isJigsaw;
        if (isJigsaw)
        {
            _completed = CreateBoard(COMPLETED_BOARD_NAME);
            _completed.Node.Position = _board.Node.Position with { Z = 0 };
            _completed.Node.Scale = new(_scale);
            _completed.Sprite = assetPreloader.CompleteSprite;
            _completed.Order = 3;
            SetCompletedBoardActive(false);
        }
    }

    /// <summary>Finds out where the pieces of the current board lie in the world.</summary>
    public void Transpose()
    {
        ref var board = ref _gameData.BoardDatas[_gameData.CurrentLevel];
        if (board.IsPieceTransposed || _board.Sprite is not { } picture)
        {
            return;
        }

        var middle = new Vector2(_board.Node.Position.X, _board.Node.Position.Y);
        if (_gameData.GameMode == Mode.Jigsaw)
        {
            board.JigsawTransposePieceCoordinatesToRect(middle, picture, _scale);
        }
        else
        {
            board.CutoutTransposePieceCoordinatesToRect(middle, picture, _scale);
        }

        board.IsPieceTransposed = true;
    }

    public void OnPiecePlaceSuccess(PieceData piece)
    {
        SetSprite(piece);
        Sparkle(piece.Id);
        UiSounds.Play(PuzzleSounds.Place);
        _gameData.CheckIfCurrentLevelComplete();
    }

    public void OnPointerClickHandler(PointerEvent e)
    {
        if (e.Pressed?.Get<DraggableData>() is { } piece)
        {
            if (!_gameData.IsGameOver)
            {
                piece.Node.Scale = new(_scale);
                piece.Node.Punch(new(0.06f * _scale), 0.3f, vibrato: 4);
            }
            else if (_gameData.GameMode == Mode.Cutout)
            {
                Somersault(piece.Node);
            }
            else
            {
                Sparkle(piece.Id);
            }

            _gameData.ClickPiece(piece.Id);
        }
    }

    /// <summary>Shows the new level's board, without pieces.</summary>
    public void OnLevelSwitch()
    {
        ClearBoard();
        ResetBoard();
        _completed?.FadeTo(0, FinishSeconds).OnComplete(() => SetCompletedBoardActive(false));
        ShowBoard();
        Transpose();
    }

    /// <summary>The whole picture covers the pieces of a jigsaw, which still say what they show.</summary>
    public void GameEndedHandler() => Loop.Forget(ShowCompleted(Token));

    /// <summary>The things on a finished cutout board are glad, one after the other.</summary>
    public void Dance()
    {
        _pieces.Swell(afterSeconds: SnapSeconds + SettleSeconds);
        Shine();
    }

    public void SetCompletedBoardActive(bool isActive)
    {
        if (_completed is not null)
        {
            _completed.Node.Active = isActive;
        }
    }

    public void ClearBoard() => _pieces.Clear();

    /// <summary>Those that the child had placed before it tried another level. Comes after the drawer has found their places.</summary>
    public void ShowPlacedPieces()
    {
        foreach (var data in _gameData.CurrentBoard.Pieces.Where(static piece => piece.Locked))
        {
            if (Put(data) is { } piece)
            {
                (piece.Position, piece.Scale, piece.Angle) = (PlaceOf(data), new(_scale), 0);
            }
        }
    }

    /// <summary>Shows a piece in its place. It comes from where the finger let go of it.</summary>
    public void SetSprite(PieceData data)
    {
        if (Put(data) is not { } piece)
        {
            return;
        }

        piece.Position = Drawer.HandPlace with { Z = PieceDepth };
        piece.MoveTo(PlaceOf(data), SnapSeconds).Eased(Ease.CubicOut);
        (piece.Scale, piece.Angle) = (new(_scale * HeldPiece.LiftedScale), HeldPiece.LiftedAngle);
        piece.TurnTo(0, SnapSeconds);
        piece.ScaleTo(_scale, SettleSeconds).After(SnapSeconds);
    }

    protected override void OnDestroy() => _pieces?.Destroy();

    private void Sparkle(int pieceId) => Node.Children.Add(Sparkles.Burst(
        Camera.Main.ScreenToWorld(_gameData.CurrentBoard.Pieces[pieceId - 1].Coordinates),
        _assetPreloader.PuzzlePiecesSprites[pieceId - 1]!.Bounds.Size * _scale)); // Loading fails when one is missing.

    /// <summary>A finished picture is there to be played with.</summary>
    private static void Somersault(Node piece)
    {
        piece.Angle = 0;
        piece.TurnTo(360, SomersaultSeconds).Eased(Ease.CubicInOut).OnComplete(() => piece.Angle = 0);
        piece.PunchPlace(new(0, SomersaultHeight), SomersaultSeconds, vibrato: 2, elasticity: 0);
        UiSounds.Play(PuzzleSounds.Somersault);
    }

    /// <summary>A hat lies in front of the snowman, also where it came first: the scene names what is behind before what is in front.</summary>
    private static Vector3 PlaceOf(PieceData data) => Camera.Main.ScreenToWorld(data.Coordinates) with { Z = PieceDepth - (data.Id * DepthBetweenPieces) };

    private Node? Put(PieceData data)
    {
        if (_pieces.Add() is not { } piece || piece.Get<SpriteRenderer>() is not { } renderer)
        {
            Log.Error("Can't find an available piece to use");
            return null;
        }

        piece.Need<DraggableData>().Id = data.Id;
        renderer.Sprite = _assetPreloader.PuzzlePiecesSprites[data.Id - 1];
        (renderer.Order, renderer.Alpha) = (1, 1);
        piece.Need<BoxCollider>().FitTo(renderer);
        return piece;
    }

    private SpriteRenderer CreateBoard(string name)
    {
        var board = _assetPreloader.BoardReference.Result!.Instantiate<SpriteRenderer>(); // Registered with the game.
        board.Node.Name = name;
        return board;
    }

    private void ShowBoard()
    {
        _board.Sprite = _assetPreloader.BoardSprite;
        _board.Alpha = _gameData.GameMode == Mode.Jigsaw ? EmptyJigsawAlpha : 1;
        if (_board.Sprite is not { } picture)
        {
            return;
        }

        var corners = Area.WorldCorners();
        var room = Camera.Main.ScreenToWorld(corners[2]) - Camera.Main.ScreenToWorld(corners[0]);
        var size = picture.Size / picture.PixelsPerUnit;
        _scale = MathF.Min(room.X / size.X, room.Y / size.Y);
        _gameData.GameScaler = _scale;
        _board.Node.Scale = new(_scale);
        if (_gameData.GameMode == Mode.Jigsaw)
        {
            WhiteBacking.Sprite = _assetPreloader.CutsSprite ?? _white;
            WhiteBacking.Node.Position = _board.Node.Position;
            WhiteBacking.Size = size * _scale;
        }

        Frame.Node.Position = _board.Node.Position;
        Frame.Size = size * _scale * Screen.PixelsPerUnit;
    }

    private void ResetBoard() => _pieces.MakeRoomFor(_gameData.CurrentBoard.PieceCount);

    private Node MakePiece()
    {
        var piece = _assetPreloader.PlacedPieceReference.Result!.Instantiate(); // Registered with the game.
        piece.Need<PointerInputHandler>().onPointerClickEvent += OnPointerClickHandler;
        return piece;
    }

    private async Task ShowCompleted(CancellationToken ct)
    {
        // The last piece comes home first.
        await Loop.Seconds(SnapSeconds + SettleSeconds, ct);
        SetCompletedBoardActive(true);
        if (_completed is not null)
        {
            _completed.Alpha = 0;
            await _completed.FadeTo(1, FinishSeconds).Ended.WaitAsync(ct);
        }

        _pieces.Hide();
        Shine();
    }

    private void Shine() => Sheen.Run(Camera.Main.WorldToScreen(Frame.Node.Position), Frame.Size);
}
