using App.Account;
using App.Activities;
using App.Hamster.Scripts.Core;
using App.Hamster.Scripts.Engine;
using App.Loading;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Newtonsoft.Json;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Hamster.Scripts.Kivo;

/// <summary>Opens the hamster's room, and tells the statistics what happens in it.</summary>
public sealed class HamsterEntryPoint : Component
{
    private const int BoardHeight = 5;
    private const int CageCount = 2;

    private readonly LoadedAssets _assets = new();

    /// <summary>Receives the buttons.</summary>
    public required UiNode Controls { get; init; }

    /// <summary>Columns that leave room for the pipes beside the board.</summary>
    private static int BoardWidth => GuiUtilities.GetAspect() switch
    {
        GuiUtilities.AspectRatio.ASPECT_21x9 => 11,
        GuiUtilities.AspectRatio.ASPECT_16x9 => 9,
        GuiUtilities.AspectRatio.ASPECT_16x10 or GuiUtilities.AspectRatio.ASPECT_3x2 => 8,
        _ => 7,
    };

    protected override void OnStart() => Loop.Forget(WayBack.Guard(Open, Token));

    protected override void OnDestroy() => _assets.Release();

    private async Task Open(CancellationToken ct)
    {
        var analytics = GlobalContext.Need<AnalyticService>();
        analytics.LogHamsterOpened();
        var music = Node.Add(new HamsterMusicPlayer());
        await music.SetupAudioClips(ct);
        var model = new HamsterPuzzleModel(GlobalContext.Need<IApi>(), BoardWidth, BoardHeight, await LoadPieces(ct));
        Report(model, analytics);

        var child = GlobalContext.Need<AccountModel>().ProfileModel;
        PsHamster.HamsterInfo? hamster = null;
        model.HamsterActivated += active => hamster = active;
        await model.FetchInitialInfo(child.ActiveProfileUuid ?? "").WaitAsync(ct);
        model.BeginMaze();
        var loadingScreen = GlobalContext.Need<ILoadingScreen>();
        var room = new HamsterRoom(model, Controls, () => child.ActiveProfileUuid ?? "", music.FadeOutMusic)
        {
            Navigator = GlobalContext.Need<Navigator>(),
            LoadingScreen = loadingScreen,
        };
        var controller = room.Build(Node);
        controller.MazeSkipped += () => analytics.LogHamsterMazeEnd($"{model.HamsterBoard.MazeUuid}", solved: false);
        controller.Greet(hamster);
        music.StartMusic();
        await loadingScreen.HideFull().WaitAsync(ct);
        await controller.Play(hamster, ct);
    }

    private static void Report(HamsterPuzzleModel model, AnalyticService analytics)
    {
        var board = model.HamsterBoard;
        board.MapStarted += analytics.LogHamsterMazeStart;
        board.PiecePlaced += placed => analytics.LogHamsterPiecePlaced(
            placed.MazeUuid, placed.PieceId, placed.PieceName, placed.PieceColor, placed.XPosition, placed.YPosition);
        model.PuzzleSolved += () => analytics.LogHamsterMazeEnd($"{board.MazeUuid}", solved: true);
        model.HamsterActivated += hamster => analytics.LogHamsterActivate(hamster.ProfileInventoryUuid);
    }

    private async Task<IReadOnlyList<GridPiece>> LoadPieces(CancellationToken ct)
    {
        const string Address = "hamster_piece_data";
        var text = await _assets.Load<TextAsset>(Address, ct) ?? throw new ActivityContentException($"'{Address}' is missing: there are no pipes.");
        var pieces = JsonConvert.DeserializeObject<GridPieceData>(text.Text)?.Pieces ?? [];
        return pieces.Count > CageCount && pieces.Index().All(static piece => piece.Item.Id == piece.Index)
            ? pieces
            : throw new ActivityContentException($"'{Address}' needs pieces with the ids 0, 1, 2 and so on.");
    }
}
