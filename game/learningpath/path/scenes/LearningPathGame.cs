using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using App.Account;
using App.Account.Options;
using App.Activities.Frame;
using App.Audio;
using App.LearningPath.Path.Nodes;
using App.LearningPath.Path.Scenes;
using App.LearningPath.Path.UI;
using App.LearningPath.Path.Videos;
using App.LearningPath.Scripts.Core;
using App.LearningPath.Scripts.Interfaces;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Scripts.UI;
using App.Loading;
using App.OnAppStatusUpdate;
using App.UI.Kit;
using App.UI.Scripts;
using App.Utilities;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;
using Environment = App.LearningPath.Scripts.Utilities.Environment;

namespace App.LearningPath.Scripts;

/// <summary>
/// The path of one unit: it puts the unit onto the places of the scene, and walks the character from one to the next.
/// What happens at a place is the place's own matter.
/// </summary>
public sealed class LearningPathGame : Component, IBackground
{
    [SuppressMessage("Naming", "CA1707", Justification = "Given name.")]
    public const string LEARNING_PATH_KEY = "learning_path";

    private const float MusicFadeSeconds = 1;

    private readonly TovabelModel _playerModel = new();
    private readonly LearningPathInputModel _learningPathInputModel = new();
    private List<INode> _nodes = [];
    private Journey? _journey;
    private Guide? _guide;
    private PortalComponent? _portalComponent;
    private AssetHandle<AudioClip> _loadedBgm;
    private bool _isCompletingUnit;

    public required LearningPathModel Unit { get; init; }
    public required LearningPathBootstrapper Api { get; init; }
    public required ProfileModel Family { get; init; }
    public required OnAppStatusUpdateService AppStatus { get; init; }
    public required ILoadingScreen LoadingScreen { get; init; }
    public required IAudioPlayer AudioPlayer { get; init; }
    public required ActivityLaunch ActivityLaunch { get; init; }
    public required PathFilms Films { get; init; }
    public required PathNews News { get; init; }
    public required PathDisplay Display { get; init; }
    public required Tovabel Player { get; init; }
    public required TovabelStats PlayerStats { get; init; }
    public required GameplayUI Ui { get; init; }
    public required CameraController CameraController { get; init; }

    /// <summary>Places that the unit needs beyond those of the scene are put below it.</summary>
    public required Node NodeParent { get; init; }

    public required AssetReference Bgm { get; init; }

    public IReadOnlyList<AddressableChildLoader> ChildLoaders { get; init; } = [];

    public IntroductionEvent IntroComplete { get; set; } = new();

    public Environment Environment => Unit.GetCurrentEnvironment;

    /// <summary>There is nothing new for the child, here or in another world.</summary>
    public bool IsCourseDone => Guide.IsCourseDone;

    /// <summary>The loading screen has gone: before that, nobody sees or hears what happens here.</summary>
    public bool IsUncovered { get; private set; }

    public bool IsInputAllowed => _learningPathInputModel.AllowedInput;

    /// <summary>Where tickets fly.</summary>
    public Vector3 TicketUIPosition => Ui.TicketIconPos;

    private static LearningPathAssets Shared => GlobalContext.GetContext(LearningPathAssets.ContextName).Need<LearningPathAssets>();

    private Journey Journey => _journey ?? throw new InvalidOperationException("The path has no places yet.");

    private Guide Guide => _guide ?? throw new InvalidOperationException("The unit isn't on the path yet.");

    protected override void OnCreate()
    {
        _playerModel.InitializeSpeed(PlayerStats.Speed);

        var context = GlobalContext.AddContext(LEARNING_PATH_KEY, new Context());
        context.Bind(_playerModel);
        context.Bind(_learningPathInputModel);
        context.Bind(Player);
        context.Bind(Ui);
        context.Bind(this);
        context.Bind(Unit);
        AppStatus.OnFocus += Display.Refresh;
        WinPost.Current.Arrived += ShowLateWin;
    }

    protected override void OnStart()
    {
        FadeOutMusic();
        _nodes = [.. Scene.FindAll<INode>().OrderBy(static node => node.Position.X)];
        var fitting = new NodeFitting(_nodes, NodeParent);
        fitting.Number();
        Player.Node.Position = _nodes.First(static node => node.ContainsNodeComponent<StartingPlaceComponent>()).Position;
        _journey = new Journey(this, _nodes, _playerModel);
        CameraController.FollowPlayer = true;
        Ui.OnPopupShow += DisableInput;
        Ui.OnPopupHide += EnableInput;
        Loop.Forget(StartUp(fitting, Token));
    }

    protected override void OnUpdate()
    {
        // The child shall see its companion come.
        if (IsUncovered && !LoadingScreen.IsFullLayoutUp())
        {
            _journey?.Step();
        }
    }

    protected override void OnDestroy()
    {
        AppStatus.OnFocus -= Display.Refresh;
        WinPost.Current.Arrived -= ShowLateWin;
        StopBackgroundMusic();
        AddressableHelpers.ReleaseIfValid(_loadedBgm);
        GlobalContext.GetContext(LEARNING_PATH_KEY).Clear();
        GlobalContext.RemoveContext(LEARNING_PATH_KEY);
    }

    public void FadeOutMusic() => AudioPlayer.FadeOutBgm(MusicFadeSeconds);

    public void StopBackgroundMusic() => AudioPlayer.StopBGM();

    /// <summary>The places that fit, from left to right.</summary>
    public List<INode> QueryNodes(Func<INode, bool> predicate) => [.. _nodes.Where(predicate)];

    public int ShownTickets => Ui.TicketReadout.AmountOfTickets;

    /// <summary>Only what is shown; the account learns the number from the server.</summary>
    public void AddTickets(int addedTickets) => Ui.TicketReadout.Add(addedTickets);

    /// <summary>Only the account; runs while an activity is on, when nothing of this scene is shown.</summary>
    public void UpdateTicketsCountLocally(int newTotal)
    {
        if (Family.ActiveProfile is { } profile)
        {
            profile.TicketsCount = newTotal;
        }
    }

    public void UpdateLessonDisplay(string activityNodeId) => Display.ShowLessonOf(activityNodeId);

    /// <summary>Leaves the path for an activity. False when it can't be opened, and the child is still here.</summary>
    public Task<bool> Open(ActivityData activity) => ActivityLaunch.Open(activity, Unit, UpdateTicketsCountLocally, Token);

    public void NavigateToNode(int id)
    {
        Journey.TurnTowards(id);
        _playerModel.NavigateToNode(id, CameraController.SwitchToMovingRightCamera, CameraController.SwitchToMovingLeftCamera);
    }

    /// <summary>Brings the character back from wherever it was led. False when it is where it should be, or on its way.</summary>
    public bool GoToWhatIsNext() => Guide.GoToWhatIsNext();

    public void WarpPlayerToNode(INode node)
    {
        Player.Node.Position = node.Position;
        NavigateToNode(node.Id);
    }

    /// <summary>Puts the character onto the way between the two places around x.</summary>
    public void WarpPlayerToPosition(float x)
    {
        Journey.PutBetweenNodes(x);
        CameraController.SwitchToMovingRightCamera();
        CameraController.ResetFollowTargetPosition();
    }

    public void DisableInput()
    {
        Ui.AllowInteraction = false;
        _learningPathInputModel.BlockGameInput();
    }

    public void EnableInput()
    {
        Ui.AllowInteraction = true;
        _learningPathInputModel.AllowGameInput();
    }

    void IBackground.BlockGameInput() => _learningPathInputModel.BlockGameInput();

    void IBackground.AllowGameInput() => _learningPathInputModel.AllowGameInput();

    public void FocusOnPrize() => _learningPathInputModel.StartFocusingOnPrize();

    public void UnfocusOnPrize() => _learningPathInputModel.StopFocusingOnPrize();

    public bool IsPlayerOnNode(int i) => Journey.IsOn(i);

    public bool IsPlayerToTheRightOfNode(int i) => Journey.IsRightOf(i);

    public bool IsPlayerToTheLeftOfNode(int i) => !Journey.IsOn(i) && !Journey.IsRightOf(i);

    /// <summary>Ends the unit on the server, and lets the character jump. Further calls meanwhile do nothing.</summary>
    public async Task CompleteCurrentUnit(Vector3 position)
    {
        if (_isCompletingUnit)
        {
            return;
        }

        _isCompletingUnit = true;
        DisableInput();
        try
        {
            var lesson = Unit.CurrentLesson;
            await Api
                .GetCompleteUnitResponse(Family.ActiveProfileUuid ?? "", lesson.PathId, lesson.Unit, VersionInfo.LearningPathVersion)
                .WaitAsync(Token);
            Player.JumpIntoVortex(position);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The unit could not be ended; the portal stays open for another try: {e.Message}");
            _isCompletingUnit = false;
            EnableInput();
        }
    }

    private async Task StartUp(NodeFitting fitting, CancellationToken ct)
    {
        await Task.WhenAll(Loop.NextFrame(ct), Try(() => ShowInterstitial(ct), "The film of this world"));
        Display.Refresh();
        fitting.ConfigureNodes(Unit.GetTotalNodes());
        BindUnit();
        fitting.Number();
        MakeNodesTappable();
        Guide.Begin(Journey);
        await Loop.Until(() => ChildLoaders.All(static loader => loader.Instantiated || !loader.IsAlive), ct);
        Loop.Forget(StartMusic());
        var progress = Task.WhenAll(Try(ShowStars, "Reading the stars"), Try(RefreshSignOfNews, "Looking for new games"));
        News.Over += EnableInput;
        var hasNews = false;
        await Try(async () => hasNews = await News.Check().WaitAsync(ct), "Looking for announcements");
        if (hasNews)
        {
            DisableInput();
        }

        if (LoadingScreen.IsFullLayoutUp())
        {
            await LoadingScreen.HideFull().WaitAsync(ct);
        }

        IsUncovered = true;
        if (hasNews)
        {
            await Try(News.Show, "Showing the announcements");
        }

        Loop.Forget(Greet(ct));
        await progress;
    }

    private async Task Greet(CancellationToken ct)
    {
        await Loop.Until(() => IntroComplete.HasFired && IsInputAllowed, ct);
        await Shared.Invitation.Greet(ct);
    }

    /// <summary>What the child can do without must not keep the path behind the loading screen.</summary>
    private static async Task Try(Func<Task> step, string what)
    {
        try
        {
            await step();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, $"{what} failed; the path opens without it.");
        }
    }

    private async Task ShowInterstitial(CancellationToken ct)
    {
        if (await Films.ShowWorld(ct))
        {
            Invitation.LeaveOutHello();
            Loop.Forget(KeepFromParents(ct));
        }
    }

    /// <summary>The second tap on the film's button would open the drawer of the parents, which lies below it.</summary>
    private async Task KeepFromParents(CancellationToken ct)
    {
        Ui.AllowInteraction = false;
        await Loop.Seconds(Motion.SecondTapSeconds * 2, ct);
        Ui.AllowInteraction = IsInputAllowed;
    }

    /// <summary>The child may be back before the service has answered.</summary>
    private void ShowLateWin() => Loop.Forget(Try(
        async () =>
        {
            await ShowStars();
            Display.Refresh();
            await RefreshSignOfNews();
        },
        "Showing what was won"));

    /// <summary>The book has it as long as there are new games, wherever they are played.</summary>
    private async Task RefreshSignOfNews()
    {
        if (Unit.ShowAdventureBookNewIcon)
        {
            Unit.UpdatePastLessons(await Api.GetIncompletePastLessons(isCritical: false).WaitAsync(Token));
            Display.Refresh();
        }
    }

    private async Task ShowStars()
    {
        IReadOnlyDictionary<string, int> stars = new Dictionary<string, int>();
        try
        {
            stars = await Api.GetStars(Unit.Activities.Keys);
        }
        finally
        {
            foreach (var activity in IsAlive ? Unit.NodeComponents.OfType<ActivityComponent>() : [])
            {
                activity.ShowStars(stars);
            }
        }
    }

    private void BindUnit()
    {
        var binding = new UnitBinding(this, Unit, _playerModel, _learningPathInputModel, _nodes);
        binding.Bind();
        foreach (var prize in binding.Prizes)
        {
            prize.AddOnOpenListener(DisableInput);
            prize.AddOnOpenListener(() => Loop.Forget(Guide.CheerAt(prize.Node, Token)));
            prize.AddOnPrizeClaimCompleteListener(GoOnAfterPrize);
            prize.AddOnPrizeClaimFailedListener(EnableInput);
        }

        _portalComponent = binding.Portal;
        _guide = new Guide(this, _playerModel, _portalComponent);
        if (_portalComponent is { } portal)
        {
            portal.OnPortalReady += position => Loop.Forget(CompleteCurrentUnit(position));
            portal.OnPortalTap += _ => NavigateToNode(portal.Node.Id);
        }

        Unit.SetActiveComponents(binding.Bound);
        if (Unit.PendingPrizeClaim)
        {
            FocusOnPrize();
            IntroComplete.AddListener(() => GoToWhatIsNext()); // While it drops.
        }

        _portalComponent?.CheckPortalStatus();
        if (IsCourseDone)
        {
            Display.InviteToBook();
        }
    }

    private void MakeNodesTappable()
    {
        foreach (var node in _nodes)
        {
            if (node.GetNodeComponent<ActivityComponent>() is { IsOpen: true } activity)
            {
                var touch = node.AddNodeComponent<MouseEventComponent>();
                touch.OnMouseDownEvent += _ => Guide.AnswerTap(activity);
                touch.OnRefusedEvent += Guide.CallFromChest;
            }
        }
    }

    private async Task StartMusic()
    {
        _loadedBgm = await AddressableHelpers.GetAssetByReference<AudioClip>(Bgm);
        if (IsAlive)
        {
            AudioPlayer.PlayBGM(_loadedBgm.Result, true);
            AudioPlayer.FadeInBgm(MusicFadeSeconds); // A film may just have ended with the same tune at another place.
        }
        else
        {
            _loadedBgm.Release();
        }
    }

    /// <summary>Wherever the companion was led meanwhile, it goes to what comes next.</summary>
    private void GoOnAfterPrize()
    {
        if (IsCourseDone)
        {
            UnfocusOnPrize();
            Loop.Forget(EndCourse(Token));
            return;
        }

        EnableInput();
        if (Guide.WaitingChest is null)
        {
            UnfocusOnPrize();
            _portalComponent?.CheckPortalStatus();
        }

        Guide.GoOn();
    }

    /// <summary>After the last chest of all worlds. Everything can be played again, and more will come.</summary>
    private async Task EndCourse(CancellationToken ct)
    {
        await Try(() => Films.ShowEnd(ct), "The film at the end");
        EnableInput();
        Display.InviteToBook();
        Guide.GoOn();
        Scene.FindAll<ComingSoonSignController>().FirstOrDefault()?.Announce();
    }
}
