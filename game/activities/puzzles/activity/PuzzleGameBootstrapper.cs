/*
 * Runs a puzzle from its request to its tickets. Open fetches the content, loads the assets, has
 * BuildGame connect the model, views and sound, and only then reveals the scene and starts the
 * game. After that, events drive everything: placed pieces change _gameData, the check button
 * brings up the stars, and Finish ends the session and leaves. The parts share the one _gameData,
 * which must be filled before the preloader and the views use it.
 */
using App.Activities;
using App.Activities.Frame;
using App.Activities.Puzzles;
using App.Puzzles.Scripts.Audio;
using App.Puzzles.Scripts.Core;
using App.Puzzles.Scripts.Data;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Views;
using App.ScoreScreen.Scripts;
using App.UI.Audio;
using App.UI.Kit;

namespace App.PuzzlesActivity.Scripts;

/// <summary>The puzzle as an activity: fetches its content, builds the game, and tells what was won.</summary>
public sealed class PuzzleGameBootstrapper : Activity
{
    private const string JigsawType = "PUZZLE_JIGSAW";

    private readonly PuzzleGameDataModel _gameData = new();
    private PuzzleGameAssetPreloader? _assetPreloader;
    private PuzzleGameUiModel? _gameUi;
    private PuzzleAudioControl? _audioControl;
    private PuzzleActivityAudioPlayer? _audioPlayer;
    private int _starsToWin;

    public required DefaultViewController Board { get; init; }

    public required DrawerViewController Drawer { get; init; }

    public required PuzzleGameUiController Controls { get; init; }

    public required DragHint Hint { get; init; }

    // The puzzle is won with its last piece.
    protected override GameResult? Result => _gameData.IsGameOver ? new(_starsToWin, 1) : null;

    /// <summary>
    /// Null until the content has arrived, because there is no current board to count on before
    /// that. Afterwards it covers the current board alone, such as 5 of 12 pieces.
    /// </summary>
    protected override (float Earned, float Possible)? Rating =>
        _gameData.BoardDatas.Length == 0 ? null : (_gameData.CurrentBoard.PlacedPieces, _gameData.CurrentBoard.PieceCount);

    protected override async Task Open(CancellationToken ct)
    {
        var puzzle = await RequestPuzzle(ct);
        _gameData.LoadPuzzleData(puzzle);
        _starsToWin = puzzle.StarsEarned;
        Describe(puzzle.ActivityLabel);
        PuzzleSounds.Prepare();
        _audioPlayer = new PuzzleActivityAudioPlayer(Audio);
        _assetPreloader = new PuzzleGameAssetPreloader(_gameData);
        // The loads take no token, so cancelling ends the wait here but not the loads themselves.
        await LoadAssets(_assetPreloader).WaitAsync(ct);
        var scoreScreen = await MakeScoreScreen(ct);

        var game = BuildGame(_assetPreloader, _audioPlayer);
        // Set after BuildGame, because replaying needs the finished game.
        scoreScreen.ShowReplayButton(() =>
        {
            scoreScreen.HideLayouts();
            game.Replay();
        });
        _gameUi!.OnCheckPressed += () => Run(_ => scoreScreen.ShowStarLayout(() => Run(ct => Finish(scoreScreen, ct)), Stars)); // Made with the game.

        await Reveal(ct);
        _audioPlayer.PlayBackgroundMusic(_assetPreloader.BackgroundAudioClip);
        Run(BeginSession);
        game.StartGame();
        // Without an invitation clip, neither the hint nor the reminder is connected.
        if (_assetPreloader.InvitationAudioClip is { } invitation)
        {
            Hint.ShownToTapper += Invite;
            _gameData.OnPiecePlaceSuccess += _ => PutOffReminder(isKnown: !_gameData.IsGameOver); // The green button is new.
            Invite();

            // Looks at the current board on each call: with 11 of 12 pieces placed it repeats the
            // invitation, with 12 of 12 it asks for the check button.
            void Invite() => GiveTask(ct => _gameData.CurrentBoard is var board && board.PlacedPieces == board.PieceCount
                ? TaskVoice.AskForGreen(Controls.CheckButton, ct)
                : Narrator.Say(invitation, ct));
        }
    }

    /// <summary>
    /// The activity can be destroyed before Open has made everything, hence the null checks.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        _audioControl?.Clean();
        _gameData.Clean();
        _gameUi?.Clean();
        _assetPreloader?.Clean();
    }

    private static async Task LoadAssets(PuzzleGameAssetPreloader assets)
    {
        // All loads run side by side, and a single failure makes Open stop before the game is
        // built. The views rely on this when they use prefabs and sprites without checking them.
        await Task.WhenAll(
            assets.LoadBoardPrefab(), assets.LoadPiecePrefab(), assets.LoadDrawerDraggablePrefab(), assets.LoadDraggablePrefab(),
            assets.LoadBackgroundMusic(), assets.LoadInvitation(), assets.LoadCompletionAudio(), assets.LoadCurrentLevelAudios(),
            assets.LoadCurrentLevelBoardSprite(), assets.LoadCurrentLevelPieceSprites(), assets.LoadCompleteSprite());
    }

    private async Task<PuzzleData> RequestPuzzle(CancellationToken ct)
    {
        var factory = new PuzzleDataFactory(new BoardDataFactory(new PieceDataFactory()));
        // Every type other than the jigsaw's is read as the plain puzzle response.
        return Launch.CurrentActivityType == JigsawType
            ? factory.CreatePuzzleData(await RequestContent<LpPuzzleJigsaw.GetPuzzleJigsawContentResponse>(ct))
            : factory.CreatePuzzleData(await RequestContent<LpPuzzle.GetPuzzleContentResponse>(ct));
    }

    private PuzzleGameMain BuildGame(PuzzleGameAssetPreloader assets, PuzzleActivityAudioPlayer audioPlayer)
    {
        _gameUi = new PuzzleGameUiModel(_gameData, Controls);
        _gameUi.Initialize();
        _audioControl = new PuzzleAudioControl(_gameData, assets) { IsTold = () => Hint.IsShown };
        _audioControl.OnPieceSounds += audioPlayer.Say;
        _audioControl.OnGameEnded += clip => Run(ct => audioPlayer.SayAfterwards(clip, ct));

        // A piece speaks before the views answer, so that the last one is heard before the praise.
        _audioControl.Initialize();
        var game = new PuzzleGameMain(Board, Drawer, _audioControl, Run);
        game.Initialize(_gameData, _gameUi, assets);
        Board.InitializeView(_gameData, assets);
        // Must follow InitializeView, which creates the board and works out the scale that piece
        // places are computed from.
        Board.Transpose();
        Drawer.InitializeView(_gameData, assets);
        return game;
    }

    /// <summary>
    /// Reached when the star layout is done. Free play skips the tickets. Sound is stopped last, so
    /// music can go on while tickets are shown.
    /// </summary>
    private async Task Finish(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        await EndSession(ct);
        if (!IsFreePlay)
        {
            scoreScreen.HideLayouts();
            await ShowTickets(ct);
        }

        _audioPlayer?.KillAudio();
        await Leave();
    }
}
