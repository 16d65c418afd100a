using App.Account;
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
    private PsActivityTicketing.TicketingLevel _ticketingLevel;
    private PsActivityTicketing.LearningEnvironment _environment;
    private string _lessonsId = "";
    private int _costToPlay;

    public ActivityAnalyticModel(IApi? api = null) : base(new ActivityDataState())
    {
        var context = GlobalContext.Context;
        _api = api ?? context.Need<IApi>();
        _profiles = context.Need<AccountModel>().ProfileModel;
        _childProfileUuid = _profiles.ActiveProfileUuid ?? "";
        _analyticService = context.Need<AnalyticService>();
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

    /// <summary>Opens the session. A second call within a second does nothing.</summary>
    public async Task GetActivityStartResponse()
    {
        if (_startThrottle.LetsThrough())
        {
            await (_start = Start());
        }
    }

    /// <summary>
    /// Closes the session and leaves the answer in <see cref="EndResponse"/>. A second call within a second does nothing.
    /// </summary>
    public async Task GetActivityEndResponse(int starEarned, float score)
    {
        if (!_endThrottle.LetsThrough())
        {
            return;
        }

        await WaitForSession();
        var request = new PsActivitySession.EndRequest
        {
            ProfileUuid = _childProfileUuid,
            ActivitySessionUuid = State.ActivitySessionId,
            StarsEarned = starEarned,
            Score = score,
            TicketingLevel = _ticketingLevel,
        };
        EndResponse = await Ask<PsActivitySession.EndResponse>("activity_end", request);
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
        var request = new PsActivitySession.StartRequest
        {
            ProfileUuid = _childProfileUuid,
            LearningEnvironment = _environment,
            ActivityId = State.ActivityId,
            CostToPlay = _costToPlay,
            ActivityType = State.ActivityType,
            LessonId = _lessonsId,
        };
        var reply = await Ask<PsActivitySession.StartResponse>("activity_start", request);
        State.ActivitySessionId = reply.ActivitySessionUuid;
        NotifyListeners();
        ActivityStartResponse = reply;
    }

    /// <summary>
    /// While the child plays, a service that is gone for some seconds is asked again quietly. Only then the child is told,
    /// and loses its game.
    /// </summary>
    private async Task<T> Ask<T>(string endpoint, IMessage request) where T : IMessage<T>, new()
    {
        foreach (var pauseMs in PausesMs)
        {
            try
            {
                return await _api.RequestProtobuf<T>(endpoint, request.ToByteArray(), isCritical: false);
            }
            catch (ApiException e) when (e.InnerException is FailedRequestException)
            {
                await Loop.Delay(pauseMs, Application.RunToken);
            }
        }

        return await _api.RequestProtobuf<T>(endpoint, request.ToByteArray());
    }
}
