using App.Activities.Frame;
using App.Activities.Puzzles.Board;
using App.Puzzles.Scripts.Data;
using App.Services.Content;
using Kivo.Rules;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Core;

/// <summary>
/// Loads everything that a puzzle shows and plays. What was loaded for a level stays until the end, so that a child can
/// go back to it.
/// </summary>
public sealed class PuzzleGameAssetPreloader(PuzzleGameDataModel gameData)
{
    public const string PIECE_PREFAB_ADDRESS = "puzzle_local_PlacedPiece";
    public const string BOARD_PREFAB_ADDRESS = "puzzle_local_Board";
    public const string DRAGGABLE_ADDRESS = "puzzle_local_Draggable";
    public const string DRAWER_DRAGGABLE_ADDRESS = "puzzle_local_DrawerDraggable";

    private readonly LoadedAssets _assets = new();

    public AssetHandle<NodeTemplate> PlacedPieceReference { get; private set; }

    public AssetHandle<NodeTemplate> BoardReference { get; private set; }

    public AssetHandle<NodeTemplate> DraggableReference { get; private set; }

    public AssetHandle<NodeTemplate> DrawerDraggableReference { get; private set; }

    /// <summary>Shadows and lights of the pieces.</summary>
    public PieceLooks Looks { get; } = new();

    public Sprite? BoardSprite { get; private set; }

    /// <summary>White with the lines along which the current level is cut. Only jigsaws can have it.</summary>
    public Sprite? CutsSprite { get; private set; }

    /// <summary>Of the current level, by a piece's id less one.</summary>
    public Sprite?[] PuzzlePiecesSprites { get; private set; } = [];

    public Sprite? CompleteSprite { get; private set; }

    /// <summary>Of the current level, by a piece's id less one. Pieces may be silent.</summary>
    public AudioClip?[] PuzzlePiecesSfXs { get; private set; } = [];

    public AudioClip? BackgroundAudioClip { get; private set; }

    public AudioClip? CompleteAudioClip { get; private set; }

    /// <summary>Says what to do.</summary>
    public AudioClip? InvitationAudioClip { get; private set; }

    /// <summary>A file's name without folders and everything from its first dot on.</summary>
    public static string FileNameFromPath(string path) => path.Split('/')[^1].Split('.')[0];

    // Held from the first moment on: the child may leave before they have come.
    public Task LoadBoardPrefab() => (BoardReference = Assets.Load<NodeTemplate>(BOARD_PREFAB_ADDRESS)).Wait();

    public Task LoadPiecePrefab() => (PlacedPieceReference = Assets.Load<NodeTemplate>(PIECE_PREFAB_ADDRESS)).Wait();

    public Task LoadDraggablePrefab() => (DraggableReference = Assets.Load<NodeTemplate>(DRAGGABLE_ADDRESS)).Wait();

    public Task LoadDrawerDraggablePrefab() => (DrawerDraggableReference = Assets.Load<NodeTemplate>(DRAWER_DRAGGABLE_ADDRESS)).Wait();

    public async Task LoadCurrentLevelBoardSprite()
    {
        var board = gameData.CurrentBoard;
        var cuts = PuzzleBoards.CutsOf(board.BoardImagePath, board.Level);
        CutsSprite = Assets.Exists(cuts) ? await LoadSpriteWithAddressable(cuts) : null;
        BoardSprite = await LoadSpriteWithAddressable(board.BoardImagePath);
    }

    /// <summary>Cutout puzzles have none.</summary>
    public async Task LoadCompleteSprite()
    {
        if (!string.IsNullOrEmpty(gameData.CompletedImagePath))
        {
            CompleteSprite = await LoadSpriteWithAddressable(gameData.CompletedImagePath);
        }
    }

    public Task LoadCurrentLevelPieceSprites()
    {
        PuzzlePiecesSprites = new Sprite?[gameData.CurrentBoard.PieceCount];
        return Task.WhenAll(gameData.CurrentBoard.Pieces.Select((piece, id) => LoadSinglePieceSprite(id, piece.ImagePath)));
    }

    /// <param name="id">Place of the piece in its board.</param>
    /// <param name="key">Address of its picture.</param>
    public async Task LoadSinglePieceSprite(int id, string key)
    {
        // Another level may have begun when the picture comes.
        var sprites = PuzzlePiecesSprites;
        sprites[id] = await LoadSpriteWithAddressable(key);
    }

    public void CleanPuzzlePiecesSprites() => Array.Clear(PuzzlePiecesSprites);

    public async Task LoadBackgroundMusic()
    {
        if (!string.IsNullOrEmpty(gameData.BackgroundMusicPath))
        {
            var address = AddressableHelpers.CreateAddressPath("puzzle", FileNameFromPath(gameData.BackgroundMusicPath));
            BackgroundAudioClip = await LoadAudioWithAddressable(address);
        }
    }

    public async Task LoadCompletionAudio()
    {
        if (!string.IsNullOrEmpty(gameData.CompletionAudioPath))
        {
            CompleteAudioClip = await LoadAudioWithAddressable(gameData.CompletionAudioPath);
        }
    }

    public async Task LoadInvitation()
    {
        var address = PuzzleBoards.InvitationTo(gameData.GameMode == Mode.Cutout);
        if (Assets.Exists(address))
        {
            InvitationAudioClip = await LoadAudioWithAddressable(address);
        }
    }

    public Task LoadCurrentLevelAudios()
    {
        PuzzlePiecesSfXs = new AudioClip?[gameData.CurrentBoard.PieceCount];
        return Task.WhenAll(gameData.CurrentBoard.Pieces.Select((piece, id) => LoadPieceAudio(id, piece.AudioPath)));
    }

    public async Task LoadPieceAudio(int id, string? key)
    {
        var sounds = PuzzlePiecesSfXs;
        if (!string.IsNullOrEmpty(key))
        {
            sounds[id] = await LoadAudioWithAddressable(key);
        }
    }

    /// <exception cref="ActivityContentException">A puzzle with a hole can't be played.</exception>
    public async Task<Sprite> LoadSpriteWithAddressable(string key) =>
        await _assets.Load<Sprite>(key, CancellationToken.None) ?? throw new ActivityContentException($"The picture '{key}' of the puzzle is missing.");

    /// <summary>Null when the sound is missing: the game goes on without it.</summary>
    public Task<AudioClip?> LoadAudioWithAddressable(string key) => _assets.Load<AudioClip>(key, CancellationToken.None);

    public void Clean()
    {
        foreach (var template in new[] { PlacedPieceReference, BoardReference, DraggableReference, DrawerDraggableReference })
        {
            AddressableHelpers.ReleaseIfValid(template);
        }

        _assets.Release();
        Looks.Dispose();
    }
}
