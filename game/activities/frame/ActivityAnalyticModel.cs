using App.Account;
using App.Activities.Frame;
using App.Activities.Objects;
using App.TicketScreen.Scripts;
using Google.Protobuf;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Activities.Analytics;

/// <summary>
/// The activity's session on the server: opened when play starts, closed with stars and score, which earns tickets.
/// Listeners hear of the opened session.
/// </summary>
public class ActivityAnalyticModel : Model<ActivityDataState>
{
    private static readonly int[] PausesMs = [500, 1000, 2000, 4000];

    private readonly IApi _api;
    private readonly ProfileModel _profiles;
    private readonly string _childProfileUuid;
    private readonly AnalyticService _analyticService;
    private readonly CallThrottle _startThrottle;
    private readonly CallThrottle _endThrottle;
    private Task? _start;
    private Win? _win;
    private PsActivityTicketing.TicketingLevel _ticketingLevel;
    private PsActivityTicketing.LearningEnvironment _environment;
    private string _lessonsId = "";
    private int _costToPlay;
    private int _activityToSkip; // Known before the content is.

    public ActivityAnalyticModel(IApi api, ProfileModel profiles, AnalyticService analyticService) : base(new ActivityDataState())
    {
        (_api, _profiles, _analyticService) = (api, profiles, analyticService);
        _childProfileUuid = _profiles.ActiveProfileUuid ?? "";
        _startThrottle = new(nameof(GetActivityStartResponse), _analyticService);
        _endThrottle = new(nameof(GetActivityEndResponse), _analyticService);
    }

    public int ActivityId => State.ActivityId;

    public string ActivityType => State.ActivityType;

    public string ActivityLabel => State.ActivityLabel;

    public string ActivitySessionId => State.ActivitySessionId;

    public string LaunchContext => State.LearningEnvironment;

    public PsActivitySession.StartResponse? ActivityStartResponse { get; private set; }

    public PsActivitySession.EndResponse? EndResponse { get; private set; }

    /// <summary>False as long as the server has told nothing of tickets.</summary>
    public bool HasTickets => EndResponse?.TicketsInfo?.TransactionInfo is not null;

    /// <summary>What the session has earned. Where the server left something out: nothing, and the balance known last.</summary>
    public TicketInformation Tickets
    {
        get
        {
            var (tickets, transaction) = (EndResponse?.TicketsInfo, EndResponse?.TicketsInfo?.TransactionInfo);
            return new()
            {
                TransactionUuid = transaction?.TransactionUuid ?? "",
                ActivityId = State.ActivityId,
                CurrencyAmount = tickets?.TotalTicketsEarned ?? 0,
                CurrencyBalance = transaction?.NewTicketTotal ?? _profiles.ActiveProfile?.TicketsCount ?? 0,
            };
        }
    }

    public void Initialize(int activityId, string activityType, string activityLabel, LpActivityV2.TicketingLevel ticketLevel)
    {
        State.ActivityId = activityId;
        State.ActivityType = activityType;
        State.ActivityLabel = activityLabel;
        var level = (PsActivityTicketing.TicketingLevel)ticketLevel;
        _ticketingLevel = Enum.IsDefined(level) ? level : PsActivityTicketing.TicketingLevel.DefaultTicketingLevel;
    }

    public void PopulateActivityInfo(ActivityNavigationObject navigationObject)
    {
        _environment = navigationObject.EnvironmentFrom;
        _lessonsId = navigationObject.LessonId;
        _costToPlay = navigationObject.CostToPlay;
        _activityToSkip = navigationObject.ActivityId;
        State.LearningEnvironment = LaunchContexts.Of(navigationObject.EnvironmentFrom);
        State.TicketTownHouse = navigationObject.TicketTownAreaName;
        State.TicketTownCategory = navigationObject.TicketTownCategoryName;
        State.LevelNumber = navigationObject.LevelNumber;
        State.UnitNumber = navigationObject.UnitNumber;
        State.LessonNumberWithinLevel = navigationObject.LessonNumberWithinLevel;
        State.LessonNumberOverall = navigationObject.LessonNumberOverall;
        State.LessonName = navigationObject.LessonName;
        State.ActivityNumberWithinLesson = navigationObject.ActivityNumberWithinLesson;
        State.EnvironmentName = navigationObject.EnvironmentName;
    }

    /// <summary>
    /// Opens the session. A second call within a second does nothing. A service that doesn't answer costs no child its game:
    /// the end makes up for it.
    /// </summary>
    public async Task GetActivityStartResponse()
    {
        if (!_startThrottle.LetsThrough())
        {
            return;
        }

        try
        {
            await (_start = Start());
        }
        catch (ApiException e) when (WinPost.CanGoLater(e))
        {
            Log.Warning($"The session of activity {State.ActivityId} could not be opened yet: {e.Message}");
        }
    }

    /// <summary>Writes down what is won by now. It goes to the service when the session is closed, or else at the next start.</summary>
    public void KeepWin(int stars, float score)
    {
        var win = Describe(stars, score);
        _win = win with { Id = _win?.Id ?? win.Id };
        WinPost.Current.Hold(_win);
    }

    /// <summary>
    /// Closes the session and leaves the answer in <see cref="EndResponse"/>; without an answer what was won goes later. A
    /// second call within a second does nothing.
    /// </summary>
    public async Task GetActivityEndResponse(int starEarned, float score)
    {
        if (!_endThrottle.LetsThrough())
        {
            return;
        }

        KeepWin(starEarned, score);
        var win = _win!; // As above.
        try
        {
            await WaitForSession();
            win = win with { Session = State.ActivitySessionId };
            EndResponse = await AskAgain(() => WinPost.Current.Send(_api, win));
        }
        catch (ApiException e) when (WinPost.CanGoLater(e))
        {
            Log.Warning($"What was won in activity {State.ActivityId} is sent later: {e.Message}");
            WinPost.Current.SendLater(_api, _profiles);
        }
        finally
        {
            WinPost.Current.LetGo(win);
        }
    }

    public Task<PsActivitySession.RecordWordScoreResponse?> GetRecordWordScoreResponse(bool isCorrect, string targetWord) =>
        GetRecordWordScoreResponse(isCorrect, targetWord, []);

    /// <summary>Null when the server did not take it.</summary>
    public async Task<PsActivitySession.RecordWordScoreResponse?> GetRecordWordScoreResponse(
        bool isCorrect, string targetWord, byte[] audioFile)
    {
        var request = new PsActivitySession.RecordWordScoreRequest
        {
            ProfileUuid = _childProfileUuid,
            ActivitySessionUuid = State.ActivitySessionId,
            IsCorrect = isCorrect,
            TargetWord = targetWord,
            AudioFile = ByteString.CopyFrom(audioFile),
        };
        try
        {
            return await _api.RequestProtobuf<PsActivitySession.RecordWordScoreResponse>(
                "record_word_score", request.ToByteArray(), isCritical: false);
        }
        catch (ApiException e)
        {
            _analyticService.LogException(new ApiException("GetRecordWordScoreResponse did not get a response.", e.ErrorCode, e));
            return null;
        }
    }

    public void SendRecordWordRequest(bool isCorrect, string targetWord) => SendRecordWordRequest(isCorrect, targetWord, []);

    /// <summary>Play goes on without the answer.</summary>
    public void SendRecordWordRequest(bool isCorrect, string targetWord, byte[] audioFile) =>
        Loop.Forget(GetRecordWordScoreResponse(isCorrect, targetWord, audioFile));

    /// <summary>Goes on behind this activity, which can't be played. Without an answer the next visit comes here again.</summary>
    public async Task Skip()
    {
        var request = new PsActivity.SkipRequest { ProfileUuid = _childProfileUuid, LessonId = _lessonsId, ActivityIds = { _activityToSkip } };
        try
        {
            await _api.RequestProtobuf<PsActivity.SkipResponse>("skip_activity", request.ToByteArray(), RequestArgs.For(isAsked: false), isCritical: false);
        }
        catch (ApiException e)
        {
            Log.Warning($"Activity {_activityToSkip} was not passed over on the server: {e.Message}");
        }
    }

    // An end without its session would earn nothing: it waits for a start that is under way, and makes up for one that
    // failed or was forgotten.
    private async Task WaitForSession()
    {
        if (State.ActivitySessionId.Length > 0)
        {
            return;
        }

        if (_start is null or { IsFaulted: true })
        {
            _start = Start();
        }

        await _start;
    }

    private async Task Start()
    {
        var reply = await AskAgain(() => WinPost.Current.OpenSession(_api, Describe(stars: 0, score: 0)));
        State.ActivitySessionId = reply.ActivitySessionUuid;
        NotifyListeners();
        ActivityStartResponse = reply;
    }

    private Win Describe(int stars, float score) => new()
    {
        Child = _childProfileUuid,
        ActivityId = State.ActivityId,
        ActivityType = State.ActivityType,
        LessonId = _lessonsId,
        Environment = _environment,
        TicketingLevel = _ticketingLevel,
        CostToPlay = _costToPlay,
        Session = State.ActivitySessionId,
        Stars = stars,
        Score = score,
    };

    /// <summary>While the child plays, a service that is gone for some seconds is asked again, and nobody is told.</summary>
    private static async Task<T> AskAgain<T>(Func<Task<T>> ask)
    {
        foreach (var pauseMs in PausesMs)
        {
            try
            {
                return await ask();
            }
            catch (ApiException e) when (e.InnerException is FailedRequestException)
            {
                await Loop.Delay(pauseMs, Application.RunToken);
            }
        }

        return await ask();
    }
}
