using App.Account;
using App.Activities.Frame;
using App.Hamster.Scripts.Core;
using App.Hamster.Scripts.Engine;
using App.Loading;
using App.Services.Content;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Newtonsoft.Json;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.Hamster.Scripts.Kivo;

/// <summary>Opens the hamster's room, and tells the statistics what happens in it.</summary>
public sealed class HamsterEntryPoint : Component
{
    private const int BoardHeight = 5;
    private const int CageCount = 2;

    private readonly LoadedAssets _assets = new();

    public required IApi Api { get; init; }

    /// <summary>Knows the child who plays.</summary>
    public required ProfileModel Family { get; init; }

    public required AnalyticService Analytics { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required WayBack Way { get; init; }

    public required HamsterMusicPlayer Music { get; init; }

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

    protected override void OnStart() => Loop.Forget(Way.Guard(Open, Token));

    protected override void OnDestroy() => _assets.Release();

    private async Task Open(CancellationToken ct)
    {
        Analytics.LogHamsterOpened();
        await Music.SetupAudioClips(ct);
        var model = new HamsterPuzzleModel(Api, BoardWidth, BoardHeight, await LoadPieces(ct));
        Report(model);

        PsHamster.HamsterInfo? hamster = null;
        model.HamsterActivated += active => hamster = active;
        await model.FetchInitialInfo(Family.ActiveProfileUuid ?? "").WaitAsync(ct);
        model.BeginMaze();
        var room = new HamsterRoom(model, Controls, () => Family.ActiveProfileUuid ?? "", Music.FadeOutMusic) { Navigator = Navigator, LoadingScreen = LoadingScreen };
        var controller = room.Build(Node);
        controller.MazeSkipped += () => Analytics.LogHamsterMazeEnd($"{model.HamsterBoard.MazeUuid}", solved: false);
        controller.Greet(hamster);
        Music.StartMusic();
        await LoadingScreen.HideFull().WaitAsync(ct);
        await controller.Play(hamster, ct);
    }

    private void Report(HamsterPuzzleModel model)
    {
        var board = model.HamsterBoard;
        board.MapStarted += Analytics.LogHamsterMazeStart;
        board.PiecePlaced += placed => Analytics.LogHamsterPiecePlaced(
            placed.MazeUuid, placed.PieceId, placed.PieceName, placed.PieceColor, placed.XPosition, placed.YPosition);
        model.PuzzleSolved += () => Analytics.LogHamsterMazeEnd($"{board.MazeUuid}", solved: true);
        model.HamsterActivated += hamster => Analytics.LogHamsterActivate(hamster.ProfileInventoryUuid);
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
