using App.Hamster.Core;
using Kivo.Api;
using Zerin.State;

namespace App.Hamster.Scripts.Core;

/// <summary>The board, the way through it, and the child's hamsters.</summary>
public sealed class HamsterPuzzleModel : Model<HamsterPuzzleState>
{
    private readonly HamsterApi _api;
    private Cell _hamster = Cell.Nowhere;
    private Cell _goal;
    private (Cell Entrance, Cell Exit) _houses;

    public HamsterPuzzleModel(IApi api, int boardWidth, int boardHeight, IReadOnlyList<GridPiece> pieces) : base(new HamsterPuzzleState())
    {
        _api = new HamsterApi(api);
        HamsterBoard = new HamsterBoard(boardWidth, boardHeight, pieces);
        HamsterBoard.BoardUpdated += FindWay;
    }

    /// <summary>A way joins the hamster and its food.</summary>
    public event Action? PuzzleSolved;

    public event Action<PsHamster.HamsterInfo>? HamsterActivated;

    /// <summary>Of the active hamster. Also tells the old name, when the new one could not be kept.</summary>
    public event Action<string>? HamsterNameUpdated;

    public HamsterBoard HamsterBoard { get; }

    public InfluenceMap? InfluenceMap { get; private set; }

    public bool OnboardingCompleted => State.OnboardingCompleted;

    public bool HasSeveralHamsters => State.OwnedHamsters.Count > 1;

    public Cell HamsterPosition => _hamster;

    /// <summary>An empty board with the two houses, and the hamster in its own.</summary>
    public void BeginMaze()
    {
        _hamster = Cell.Nowhere;
        HamsterBoard.Reset();
        var (entrance, exit) = _houses = MazeGenerator.Choose(HamsterBoard.Width, HamsterBoard.Height, State.MazesCompleted, _houses);
        HamsterBoard.PlacePiece(GridPiece.EntranceCage, entrance, "clear", overwrite: true, locked: true);
        HamsterBoard.PlacePiece(GridPiece.ExitCage, exit, "clear", overwrite: true, locked: true);
        (_hamster, _goal) = (entrance, exit);
        FindWay();
    }

    public void SetHamsterPosition(Cell cell) => _hamster = cell;

    /// <summary>Without an answer the hamsters known so far stay.</summary>
    public async Task FetchInitialInfo(string profileUuid)
    {
        if (await _api.Initialize(profileUuid) is not { } answer)
        {
            return;
        }

        State.OwnedHamsters = [.. answer.OwnedHamsters];
        (State.ActiveHamsterUuid, State.MazesCompleted, State.OnboardingCompleted) = (answer.ActiveHamster, answer.MazesCompleted, answer.IsOnboardingComplete);
        TellOfHamster();
    }

    public Task CompleteOnboarding(string profileUuid)
    {
        State.OnboardingCompleted = true;
        return _api.CompleteOnboarding(profileUuid);
    }

    public async Task ChangeActiveHamsterName(string profileUuid, string newName)
    {
        // The child may have turned to another one when the answer comes.
        if (State.ActiveHamsterInfo is not { } hamster)
        {
            return;
        }

        if (await _api.SetHamsterName(profileUuid, hamster.ProfileInventoryUuid, newName) is not null)
        {
            hamster.Name = newName;
        }

        if (State.ActiveHamsterInfo == hamster)
        {
            HamsterNameUpdated?.Invoke(hamster.Name);
        }
    }

    /// <summary>They come in turn. Without an answer the same one stays.</summary>
    public async Task ChangeActiveHamster(string profileUuid)
    {
        var next = GetNextHamsterUuid();
        if (next.Length > 0 && await _api.SetActiveHamster(profileUuid, next) is not null)
        {
            State.ActiveHamsterUuid = next;
            TellOfHamster();
        }
    }

    /// <summary>The one after the last is the first. Empty while nobody is known.</summary>
    public string GetNextHamsterUuid()
    {
        var hamsters = State.OwnedHamsters;
        var active = hamsters.Index().FirstOrDefault(hamster => hamster.Item == State.ActiveHamsterInfo).Index;
        return hamsters.Count > 0 ? hamsters[(active + 1) % hamsters.Count].ProfileInventoryUuid : "";
    }

    /// <summary>The next ones grow with the number of those that were solved.</summary>
    public async Task CompleteMaze(string profileUuid)
    {
        State.MazesCompleted++;
        if (await _api.CompleteMaze(profileUuid) is { } answer)
        {
            State.MazesCompleted = Math.Max(State.MazesCompleted, answer.MazesCompleted);
        }
    }

    private void TellOfHamster()
    {
        if (State.ActiveHamsterInfo is { } hamster)
        {
            HamsterActivated?.Invoke(hamster);
        }
    }

    private void FindWay()
    {
        if (_hamster == Cell.Nowhere)
        {
            return;
        }

        InfluenceMap = new InfluenceMap(new WalkMap(HamsterBoard), _goal);
        if (InfluenceMap.VerifyPointWasTouched(_hamster))
        {
            PuzzleSolved?.Invoke();
        }
    }
}
