using System.Globalization;
using App.Account;
using App.Activities.Analytics;
using App.Activities.Frame;
using App.Activities.Frame.ScoreScreen;
using App.Activities.Frame.TicketScreen;
using App.Activities.Helper;
using App.Audio;
using App.CoreServices.KivoAddressables;
using App.ErrorHandler.Scripts.Interface;
using App.Loading;
using App.ScoreScreen.Scripts;
using App.TicketScreen.Helpers;
using App.TicketScreen.Scripts;
using App.UI.Buttons;
using App.UI.Kit;
using App.Utilities;
using Google.Protobuf;
using Kivo.Analytics;
using Kivo.Api;
using Kivo.Rules;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Activities;

/// <summary>
/// The frame around a game: it offers the steps of the start, the end and the way back, and each game calls them in its
/// own order. Whatever fails in a flow of the game, the child comes back to where it was.
/// </summary>
public abstract class Activity : Component
{
    // A reply that comes this soon needs no spinner.
    private const int PatienceMilliseconds = 600;

    // The child waits for nobody any longer. What it has won is sent later.
    private const int MostPatienceMilliseconds = 7000;

    private const float MusicFadeSeconds = 1;

    // A service that hangs keeps nobody for more than ten seconds, and what it refuses is answered here.
    private static readonly RequestArgs ForContent = new(Timeout: 4, NumOfRetries: 1) { HandlesRefusal = true };

    private readonly Navigator _navigator;
    private readonly ILoadingScreen _loadingScreen;
    private readonly AddressablePathResolutionService _catalogService;
    private readonly WayBack _way;
    private readonly List<string> _catalogs = [];
    private AssetHandle<NodeTemplate> _scoreTemplate;
    private TicketScreenController? _ticketScreen;
    private ScoreScreenController? _scoreScreen;
    private TaskVoice? _task;
    private Task? _session;
    private Task? _report;
    private GameResult? _best;
    private CancellationTokenRegistration _restart;

#pragma warning disable CS8618 // Launch, Session, Events and Content are there before the first line of the game runs.
    protected Activity()
#pragma warning restore CS8618
    {
        var services = GlobalContext.Context;
        (Api, Addresses, Audio) = (services.Need<IApi>(), services.Need<ApiUrl>(), services.Need<IAudioPlayer>());
        (Family, Analytics) = (services.Need<AccountModel>().ProfileModel, services.Need<AnalyticService>());
        (_navigator, _loadingScreen) = (services.Need<Navigator>(), services.Need<ILoadingScreen>());
        _catalogService = services.Need<AddressablePathResolutionService>();
        _way = new(_navigator, _loadingScreen, services.Need<IErrorHandlerService>());
        PlayedBy = Family.ActiveProfileUuid ?? "";
    }

    /// <summary>Who has begun the game, and plays it to its end, also when the parents hide this child meanwhile.</summary>
    public string PlayedBy { get; }

    protected IApi Api { get; }

    /// <summary>Makes web addresses of the paths in the content.</summary>
    protected ApiUrl Addresses { get; }

    protected IAudioPlayer Audio { get; }

    /// <summary>Knows the child who plays.</summary>
    protected ProfileModel Family { get; }

    protected AnalyticService Analytics { get; }

    /// <summary>What the activity was launched with.</summary>
    protected ActivitiesHelper Launch { get; private set; }

    protected ActivityAnalyticModel Session { get; private set; }

    protected ActivityEventTracker Events { get; private set; }

    /// <summary>What the content says of every activity. Empty until <see cref="RequestContent{T}"/> has ended.</summary>
    protected ContentHead Content { get; private set; }

    /// <summary>Bought in ticket town, where no tickets can be won.</summary>
    protected bool IsFreePlay => Launch.LastEnvironment == PsActivityTicketing.LearningEnvironment.FreePlay;

    private bool IsOnPath => Launch.LastEnvironment == PsActivityTicketing.LearningEnvironment.LearningPath;

    /// <summary>
    /// How the game went: null as long as there is something left to do, and known in the very moment of the last answer.
    /// The frame looks at it in each step and keeps the best one. Whatever comes afterwards, such as praise, is only told:
    /// whoever leaves meanwhile, or plays again, can't lose it any more.
    /// </summary>
    protected abstract GameResult? Result { get; }

    /// <summary>Those that count: of the best time, where a game was played again. The score screen shows them.</summary>
    protected int Stars => GameResult.Better(_best, Result)?.Stars ?? 0;

    /// <summary>For the reports: what went well, and what was possible. Null as long as there is nothing to rate.</summary>
    protected virtual (float Earned, float Possible)? Rating => null;

    /// <summary>The game itself says its task again after a while of rest.</summary>
    protected virtual bool RemindsByItself => false;

    /// <summary>What the reports call this kind of game.</summary>
    protected virtual string ReportedType => Content.ActivityType;

    /// <summary>The whole start, from the request of the content to the first touch.</summary>
    protected abstract Task Open(CancellationToken ct);

    protected override void OnStart() => Run(async ct =>
    {
        Launch = new ActivitiesHelper(_navigator);
        Events = new ActivityEventTracker(Analytics);
        Events.SetLessonId(Launch.CurrentLessonId, Launch.CurrentLessonVersion);
        Session = new ActivityAnalyticModel(Api, Family, Analytics);
        Session.PopulateActivityInfo(Launch.NavigationObject);
        Session.AddListener(Events.LogActivityStartProcess);
        _way.LeftEarly += LeaveEarly;

        // A parent who signs in elsewhere begins the game again; for the child that is as if it were closed.
        _restart = Application.RunToken.Register(OnQuit);
        await Open(ct);
    });

    protected sealed override void OnLateUpdate()
    {
        if (!_way.IsTaken)
        {
            KeepBest();
        }
    }

    protected override void OnQuit()
    {
        if (!_way.IsTaken && Events is not null && !Settle())
        {
            Cancel(KivoActivityCancelReason.AppQuit);
        }
    }

    protected override void OnDestroy()
    {
        Analytics.SetUserId(Family.ActiveProfileUuid); // What follows is told of the next child.
        _restart.Dispose();
        _way.LeftEarly -= LeaveEarly;
        _way.Release();
        _scoreTemplate.Release();
        TicketScreenUtils.ReleaseTicketScreenReference();
        _catalogs.ForEach(_catalogService.UnloadActivityCatalog);
    }

    /// <summary>Starts a flow of the game, such as the answer to a button.</summary>
    protected void Run(Func<CancellationToken, Task> flow) => Loop.Forget(Guard(flow));

    /// <summary>Asks for the content, which keeps the <see cref="ContentRules"/>, and opens its catalogs.</summary>
    protected async Task<T> RequestContent<T>(CancellationToken ct) where T : IMessage<T>, new()
    {
        var id = Launch.CurrentActivityId;
        if (id == 0)
        {
            throw new ActivityContentException("The activity was opened without saying which one.");
        }

        var request = new LpActivityV2.GetContentRequest { ActivityId = id, Version = Launch.CurrentActivityVersion };
        T content;
        try
        {
            content = await Api.RequestProtobuf<T>("activity_get", request.ToByteArray(), ForContent, isCritical: false).WaitAsync(ct);
        }
        catch (ApiException e) when (e.ErrorCode == 0)
        {
            throw new TimeoutException($"The content of activity {id} didn't come.", e);
        }
        catch (ApiException e)
        {
            throw new ActivityContentException($"Activity {id} can't be played: {e.Message}");
        }

        Content = ContentHead.Of(content);
        if (ContentRules.FindFaults(content).FirstOrDefault() is { } fault)
        {
            throw new ActivityContentException($"Activity {id} can't be played: {fault}");
        }

        Describe(Content.ActivityId.ToString(CultureInfo.InvariantCulture));
        await Task.WhenAll(NeedFiles(ct), OpenCatalogs(ct));
        return content;
    }

    /// <summary>For games whose label in events is not their id.</summary>
    protected void Describe(string label) =>
        Session.Initialize(Content.ActivityId, ReportedType, label, Content.Scoring.TicketingLevel);

    /// <summary>The loading screen goes and the back button comes.</summary>
    protected async Task Reveal(CancellationToken ct)
    {
        _ticketScreen ??= IsFreePlay ? null : await TicketScreenUtils.InstantiateTicketScreen(TicketScreenTemplate.Address).WaitAsync(ct);
        await _way.ShowButton(PressableTemplates.WaitingBack, ct);
        await _loadingScreen.HideFull().WaitAsync(ct);
    }

    /// <summary>For a key that does the same.</summary>
    protected void PressBackButton() => _way.PressButton();

    /// <summary>
    /// Begins the session on the server, once. What is won belongs to it; a game that never calls this begins with its
    /// result. Most don't wait for it: <c>Run(BeginSession)</c>.
    /// </summary>
    protected Task BeginSession(CancellationToken ct) => (_session ??= Session.GetActivityStartResponse()).WaitAsync(ct);

    /// <summary>Says what is to be done: now, whenever the child asks for it, and again after a while of rest.</summary>
    /// <param name="say">Such as <c>ct => Narrator.Say(address, ct)</c>.</param>
    protected void GiveTask(Func<CancellationToken, Task> say)
    {
        if (_task is null)
        {
            _task = new TaskVoice { IsSilent = () => RemindsByItself || _way.IsTaken || _scoreScreen is { Node.Active: true } || _ticketScreen is { Node.Active: true } };
            new UiNode("Task", new Canvas { SortingLayer = Layers.Hud, Order = 1 }, _task).SetParent(null);
        }

        _task.Give(say);
        _task.Say();
    }

    /// <summary>For a child that gets on without being given another task, and for one that is praised: it isn't reminded for long.</summary>
    /// <param name="isKnown">What is left to do goes in the same way. Otherwise it is told after the usual rest.</param>
    protected void PutOffReminder(bool isKnown = true) => _task?.PutOff(isKnown);

    /// <summary>
    /// Makes a hidden score screen, ready to be shown in the layout that suits the game. While it is up, it says by itself
    /// how to go on.
    /// </summary>
    protected async Task<ScoreScreenController> MakeScoreScreen(CancellationToken ct)
    {
        _scoreTemplate = Assets.Load<NodeTemplate>(ScoreScreenTemplate.Address);
        return _scoreScreen = (await _scoreTemplate.Wait().WaitAsync(ct))!.Instantiate<ScoreScreenController>(); // Registered with the game.
    }

    /// <summary>What a score is worth in this game.</summary>
    /// <param name="score">From 0 to 1.</param>
    protected GameResult Rate(float score) => new(Content.Stars.For(score), score);

    /// <summary>
    /// The whole end of a game that is played once: the stars, the checkmark, the tickets and the way back. Most others have
    /// another order, or can be played again: they call <see cref="EndSession"/>, <see cref="ShowTickets"/> and
    /// <see cref="Leave"/> themselves, so what a child is to see after every game belongs there.
    /// </summary>
    /// <param name="ct">Ends with the activity.</param>
    protected async Task End(CancellationToken ct)
    {
        Settle();
        var screen = _scoreScreen ?? await MakeScoreScreen(ct);
        var goOn = new TaskCompletionSource();
        await screen.ShowStarLayout(() => Loop.Complete(goOn), Stars).WaitAsync(ct);
        await goOn.Task.WaitAsync(ct);
        await EndSession(ct);
        screen.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    protected void LogRating()
    {
        if (Rating is { } rating)
        {
            Events.LogActivitySessionRating(rating.Earned, rating.Possible);
        }
    }

    /// <summary>
    /// Ends when the server knows what was won, or after some seconds: then it hears of it later. From here on no second try
    /// makes it better.
    /// </summary>
    /// <param name="ct">Ends with the activity; the report itself goes on.</param>
    protected async Task EndSession(CancellationToken ct)
    {
        Settle();
        var report = _report ?? throw new InvalidOperationException($"{GetType().Name} ends without a result.");
        try
        {
            if (!await Loop.WithTimeout(report, PatienceMilliseconds, ct))
            {
                _loadingScreen.ShowIndicator();
                if (await Loop.WithTimeout(report, MostPatienceMilliseconds, ct))
                {
                    await report;
                }
            }
        }
        finally
        {
            _loadingScreen.HideIndicator();
        }
    }

    /// <summary>Ends when the child goes on. Nothing is shown where no tickets can be won, or the server told of none.</summary>
    protected async Task ShowTickets(CancellationToken ct)
    {
        if (_ticketScreen is { } screen && Session.HasTickets)
        {
            var goOn = new TaskCompletionSource();
            var show = screen.ShowFullLayout(() => Loop.Complete(goOn), Session.Tickets);
            Loop.Forget(show);
            await Loop.First([goOn.Task, show], ct);
        }
    }

    /// <summary>Leaves after a finished game, unless the child is leaving already.</summary>
    /// <param name="steps">For games that call <see cref="Complete"/>, <see cref="Cover"/> and <see cref="GoBack"/> in another order.</param>
    protected async Task Leave(Func<Task>? steps = null)
    {
        if (!_way.Take())
        {
            return;
        }

        if (steps is not null)
        {
            await steps();
            return;
        }

        Complete();
        await Cover();
        GoBack();
    }

    /// <summary>Tells the launcher that the game was played to the end.</summary>
    protected void Complete() => Launch.OnActivityComplete();

    protected Task Cover() => _way.Cover().WaitAsync(Token);

    protected void GoBack() => _way.GoBack();

    /// <summary>The service still knows what to play when the folder or the stick with all pictures is gone.</summary>
    private static async Task NeedFiles(CancellationToken ct)
    {
        if (!await AddressablePathResolutionService.HasFiles(ct))
        {
            throw new TimeoutException("No pictures or voices can be had.");
        }
    }

    private async Task OpenCatalogs(CancellationToken ct)
    {
        var paths = Content.CatalogPaths;
        foreach (var path in new[] { paths.Activity, paths.HostVideos, paths.SpineAnimations }.Where(static path => path.Length > 0))
        {
            _catalogs.Add(path);
            await _catalogService.DownloadActivityCatalog(path).WaitAsync(ct);
        }
    }

    /// <summary>Writes it down, so that it is there tomorrow when the computer is switched off in this moment.</summary>
    private void KeepBest()
    {
        if (_report is null && GameResult.Better(_best, Result) is { } best && best != _best)
        {
            _best = best;
            Session.KeepWin(best.Stars, best.Score);
            if (best.Stars >= Content.Stars.Most)
            {
                Settle(); // It can't get better, and later nobody has to wait for the answer.
            }
        }
    }

    /// <summary>Tells the server of the best result, once.</summary>
    /// <returns>False when the game was never played to its end.</returns>
    private bool Settle()
    {
        KeepBest();
        if (_report is null && _best is { } best)
        {
            Events.LogActivitySessionCompleted(best.Stars, Content.Stars.Most);
            _report = Report(best);
            LogRating();
        }

        return _best is not null;
    }

    private async Task Report(GameResult result)
    {
        await Session.GetActivityEndResponse(result.Stars, result.Score);
        if (!IsFreePlay && Session.HasTickets)
        {
            Launch.OnActivityGetTickets(Session.Tickets.CurrencyBalance);
            if (_way.IsTaken)
            {
                Session.Tickets.Log(Analytics);
            }
        }
    }

    private void LeaveEarly()
    {
        Audio.StopVoice();
        Audio.StopVideo();
        Audio.FadeOutBgm(MusicFadeSeconds);
        if (!Settle())
        {
            Cancel(KivoActivityCancelReason.BackButton);
            Launch.OnActivityBack();
            return;
        }

        if (_ticketScreen is { Node.Active: false } && Session.HasTickets)
        {
            Session.Tickets.Log(Analytics);
        }

        Complete();
    }

    private void Cancel(KivoActivityCancelReason reason)
    {
        Events.LogActivitySessionCancelled(reason);
        LogRating();
    }

    private async Task Guard(Func<CancellationToken, Task> flow)
    {
        try
        {
            await flow(Token);
        }
        catch (Exception e) when (!_way.IsOver(Token))
        {
            Log.Exception(e, $"{GetType().Name} can't go on with activity {Launch.CurrentActivityId}; the child is brought back to where it came from.");
            var isServiceToBlame = e is ApiException or NoConnectionException or ServiceOutageException or TimeoutException;
            if (!_way.IsTaken)
            {
                Settle();
            }

            if (_way.Take() && _report is { IsFaulted: false })
            {
                Complete();
            }
            else if (_report is null && !isServiceToBlame && IsOnPath && await AddressablePathResolutionService.HasFiles(Token))
            {
                PassOver();
            }
            else
            {
                _way.Apologize(e);
            }

            await Cover();
            GoBack();
        }
    }

    /// <summary>
    /// A game that can't be played would end the path for ever. It counts as done for the way, without stars, and can be
    /// tried again like all others that were.
    /// </summary>
    private void PassOver()
    {
        Complete();
        Loop.Forget(Session.Skip());
    }
}
