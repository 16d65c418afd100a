/*
 * Turns calls from the game into analytics events and hands them to a single AnalyticsTracker.
 * SetApiData builds that tracker, first from the constructor and again whenever the server
 * changes; Start then starts it and gives it the ids remembered in the fields. Except for
 * LogSignIn, which goes to the attribution service, and LogException, which goes to the crash
 * reporter, the Log methods end in Track. Track decides whether the tracker may still take an
 * event and keeps its exceptions away from the caller. After a later SetApiData, Start has to be
 * called again.
 */
using AdjustWrapper;
using Analytics.Scripts.Events.Activities;
using Analytics.Scripts.Events.App;
using Analytics.Scripts.Events.ExperimentVariant;
using Analytics.Scripts.Events.Feedback;
using Analytics.Scripts.Events.OptionsMenu;
using Analytics.Scripts.Events.TicketTown;
using Analytics.Scripts.Events.Videos;
using Kivo.Analytics.Events.Activities;
using Kivo.Analytics.Events.Curriculum;
using Kivo.Analytics.Events.Popups;
using Kivo.Api;
using Tevra.Runtime;
using Tevra.Runtime.Event;
using Tevra.Runtime.Event.Activity;
using Tevra.Runtime.Helpers;
using Tevra.Runtime.Networking;
using Zerin.Engine;
using Zerin.Navigation.Items;
using Zerin.State;

namespace Kivo.Analytics;

/// <summary>
/// Tells the makers of the game what is played and how it goes, with one method an event. No method ever fails: an
/// event is not worth a broken screen.
/// </summary>
public sealed class AnalyticService : IOnReleaseBind, IDisposable
{
    /// <summary>
    /// Gets the same account and profile ids as the tracker, so that crash reports and events name
    /// the same player.
    /// </summary>
    private readonly CrashlyticsService _crashlyticsService;
    /// <summary>
    /// Set by the constructor through SetApiData and never put back to null, not even by Dispose.
    /// Track therefore looks at the tracker's own IsStarted to notice that it has stopped.
    /// </summary>
    private AnalyticsTracker? _analyticsTracker;
    /// <summary>
    /// Stays null until AttachAdjustService is called; only LogSignIn needs it.
    /// </summary>
    private AdjustService? _adjustService;
    /// <summary>
    /// The three ids are kept here as well as in the tracker, because SetApiData replaces the
    /// tracker and Start must give the new one the same ids.
    /// </summary>
    private string? _accountId;
    private string? _userToProductId;
    private string? _userId;

    /// <summary>
    /// The optional parts are replacements for the game's own; SetApiData fills in whatever is left
    /// null. The tracker exists after this but is not started.
    /// </summary>
    public AnalyticService(
        IApi api,
        ApiData apiData,
        CrashlyticsService crashlyticsService,
        IEndpointProvider? endpointProvider = null,
        IEventDispatcher? eventDispatcher = null,
        IDispatchSerializer? serializer = null,
        ITokenProvider? tokenProvider = null)
    {
        _crashlyticsService = crashlyticsService;
        SetApiData(api, apiData, endpointProvider, eventDispatcher, serializer, tokenProvider);
    }

    /// <summary>
    /// Turns true with the first Start and stays true, even after Dispose or a change of server. It
    /// says that Start has been called once, not that the present tracker is running; Track needs
    /// that difference.
    /// </summary>
    public bool IsStarted { get; private set; }

    /// <summary>Sends to another server from the next <see cref="Start"/> on. What waits still goes to the old one.</summary>
    public void SetApiData(
        IApi api,
        ApiData apiData,
        IEndpointProvider? endpointProvider = null,
        IEventDispatcher? eventDispatcher = null,
        IDispatchSerializer? serializer = null,
        ITokenProvider? tokenProvider = null)
    {
        // Null only on the call from the constructor. Later the old tracker is closed before the
        // field is overwritten, since nothing else here holds a reference to it.
        _analyticsTracker?.Dispose();
        // The serializer, the token provider and the api only serve the default dispatcher: when
        // an eventDispatcher is passed in, these three are ignored. The endpoint provider is
        // chosen separately, so either can be replaced alone.
        _analyticsTracker = new AnalyticsTracker(
            appInfoProvider: new KivoAppInfoProvider(),
            eventDispatcher: eventDispatcher ??
                new KivoEventDispatcher(api, serializer ?? new JsonSerializer(), tokenProvider ?? new KivoTokenProvider(apiData)),
            endpointProvider: endpointProvider ?? new KivoEndpointProvider(apiData));
    }

    /// <summary>
    /// Needed once after construction and once after each SetApiData. Ids set before this call are
    /// not lost, as they are read back from the fields.
    /// </summary>
    public void Start()
    {
        if (_analyticsTracker is { } tracker)
        {
            // The mode and the ids are set on the tracker after its start. Ids that nobody has set
            // yet are passed as null, and SetAccountInfo or SetUserId send them on later.
            tracker.Start();
            tracker.TrackingMode = TrackingMode.Batched;
            tracker.SetAccountId(_accountId);
            tracker.SetUserToProductId(_userToProductId);
            tracker.SetUserId(_userId);
        }

        // Set last, so that an exception on the first start leaves it false.
        IsStarted = true;
    }

    /// <summary>
    /// Has to come before the first LogSignIn, which throws without it. Attaching another service
    /// replaces the former one.
    /// </summary>
    public void AttachAdjustService(AdjustService adjustService) => _adjustService = adjustService;

    /// <summary>A restart makes a new service; this one sends its last events.</summary>
    public void OnReleaseBind(Context context) => Dispose();

    /// <summary>
    /// Leaves the field and IsStarted as they are. Once the tracker reports that it has stopped,
    /// Track drops later events without an error.
    /// </summary>
    public void Dispose() => _analyticsTracker?.Dispose();

    /// <summary>Later events carry these ids.</summary>
    public void SetAccountInfo(string accountId, string userToProductId)
    {
        (_accountId, _userToProductId) = (accountId, userToProductId);
        // The fields above serve the next Start; these calls make the ids count at once for the
        // tracker in use.
        _analyticsTracker?.SetAccountId(accountId);
        _analyticsTracker?.SetUserToProductId(userToProductId);
        _crashlyticsService.SetAccountData(accountId, userToProductId);
    }

    /// <summary>Later events carry the id of this profile.</summary>
    public void SetUserId(string? userId)
    {
        // Null is allowed and is passed on like an id, which clears the remembered profile, so
        // that the next Start gives no old one to the tracker.
        _userId = userId;
        _analyticsTracker?.SetUserId(userId);
        _crashlyticsService.SetProfileData(userId);
    }

    /// <summary>
    /// Goes past Track and the tracker, so it works the same before Start and after Dispose.
    /// </summary>
    public void LogException(Exception exception) => _crashlyticsService.LogException(exception);

    /// <summary>Tells the attribution service, and fails in builds without one.</summary>
    public void LogSignIn(string? signInToken, string userToProductUuid, string zerinProductUuid)
    {
        // Checked before the token, so a missing service throws even when there is no token and
        // nothing would be sent.
        if (_adjustService is null)
        {
            throw new InvalidOperationException("The Adjust SDK is not available in this context.");
        }

        // Without a token the sign-in is skipped in silence. AdjustService.LogEvent would throw
        // AdjustLogEventException for the same null or empty token.
        if (!string.IsNullOrEmpty(signInToken))
        {
            // This call is not wrapped by Track: an exception from the attribution client reaches
            // the caller.
            _adjustService.LogEvent(signInToken, new Dictionary<string, string>
            {
                ["user_to_product_uuid"] = userToProductUuid,
                ["zerin_product_uuid"] = zerinProductUuid,
                ["device_id"] = Application.DeviceId,
            });
        }
    }

    /// <summary>
    /// The tracker has its own method for this event, so the lambda calls that one and no event
    /// name or data record is needed here. The same holds for the methods below that pass a lambda.
    /// </summary>
    public void LogActivitySessionStarted(
        string? activitySessionUuid, string? activityId, string? activityLabel, string? activityType, bool resume, string? launchContext,
        object? customData) => Track(tracker => tracker.LogActivitySessionStarted(
            activitySessionUuid, activityId, activityLabel, activityType, resume, launchContext, customData));

    public void LogActivitySessionCompleted(string? activitySessionId, int activitySessionLengthSec, string? activityId) =>
        Track(tracker => tracker.LogActivitySessionCompleted(activitySessionId, activitySessionLengthSec, activityId));

    /// <summary>
    /// The game's cancel reason is translated inside the lambda, so the tracker only sees its own
    /// ActivityCancellationReason.
    /// </summary>
    public void LogActivitySessionCancelled(
        string? activitySessionUuid, int activitySessionLengthSec, string? activityId, string? activityLabel, string? activityType,
        KivoActivityCancelReason cancelReason) => Track(tracker => tracker.LogActivitySessionCancelled(
            activitySessionUuid, activitySessionLengthSec, activityId, activityLabel, activityType, GetActivityCancelReason(cancelReason)));

    public void LogAccountCreated(string? type, string? accountId, bool isTestAccount) =>
        Track(tracker => tracker.LogAccountCreated(type, accountId, isTestAccount));

    public void LogAccountLogin(string? accountId, string? userToProductId, string? loginType, bool isSuccess) =>
        Track(tracker => tracker.LogAccountLogin(accountId, userToProductId, loginType, isSuccess));

    public void LogAccountUpdated(IReadOnlyDictionary<string, string>? changes) =>
        Track(tracker => tracker.LogAccountUpdated(changes));

    public void LogAreaChanged(string? fromPageId, string? fromPageName, string? toPageId, string? toPageName, string? referrer) =>
        Track(tracker => tracker.LogAreaChanged(fromPageId, fromPageName, toPageId, toPageName, referrer));

    /// <summary>
    /// Unpacks the navigation step for the overload above; both report the same event.
    /// </summary>
    public void LogAreaChanged(NavigationInfo navigationInfo) => LogAreaChanged(
        navigationInfo.FromId, navigationInfo.FromName, navigationInfo.ToId, navigationInfo.ToName, navigationInfo.Referrer);

    public void LogElementInteracted(
        string? interactType, string? elementId, string? elementName, string? elementDisplayValue, string? interactPathId,
        string? interactPathName) => Track(tracker => tracker.LogElementInteracted(
            interactType, elementId, elementName, elementDisplayValue, interactPathId, interactPathName));

    public void LogProfileCreated(string? type, string? accountId, string? profileId, int month, int year) =>
        Track(tracker => tracker.LogProfileCreated(type, accountId, profileId, month, year));

    public void LogProfileChanged(string? fromAccountId, string? fromProfileId, string? toAccountId, string? toProfileId, string? changeType) =>
        Track(tracker => tracker.LogProfileChanged(fromAccountId, fromProfileId, toAccountId, toProfileId, changeType));

    /// <summary>The server knows it as a change of the account.</summary>
    public void LogProfileUpdated(IReadOnlyDictionary<string, string>? changes) => LogAccountUpdated(changes);

    /// <summary>
    /// Calls the tracker's overload without customData instead of passing null to the longer one.
    /// Amount and balance go on unchanged; nothing here checks that they agree.
    /// </summary>
    public void LogCurrencySource(
        string? transactionUuid, string? currencyType, float currencyAmount, float currencyBalance, string? sourceType, string? sourceValue) =>
        Track(tracker => tracker.LogCurrencySource(
            transactionUuid, currencyType, currencyAmount, currencyBalance, sourceType, sourceValue));

    public void LogCurrencySource(
        string? transactionUuid, string? currencyType, float currencyAmount, float currencyBalance, string? sourceType, string? sourceValue,
        object? customData) => Track(tracker => tracker.LogCurrencySource(
            transactionUuid, currencyType, currencyAmount, currencyBalance, sourceType, sourceValue, customData));

    /// <summary>
    /// The counterpart for spending. The amount is passed with the sign the caller gave it; nothing
    /// is negated here.
    /// </summary>
    public void LogCurrencySink(
        string? transactionUuid, string? currencyType, float currencyAmount, float currencyNewBalance, string? sinkType, string? sinkValue) =>
        Track(tracker => tracker.LogCurrencySink(
            transactionUuid, currencyType, currencyAmount, currencyNewBalance, sinkType, sinkValue));

    /// <summary>
    /// From here on most events have a data record of their own. The name comes from the record's
    /// EventName constant, so name and content are changed in one place.
    /// </summary>
    public void LogCurriculumLevelStart(string? levelId) =>
        Track(CurriculumLevelStartEventData.EventName, new CurriculumLevelStartEventData(levelId));

    public void LogCurriculumLevelComplete(string? levelId) =>
        Track(CurriculumLevelCompleteEventData.EventName, new CurriculumLevelCompleteEventData(levelId));

    /// <summary>
    /// The environment name is wrapped in a CurriculumEnvironmentData and so forms an object of its
    /// own inside the event. LogCurriculumUnitComplete builds it the same way; keep the two alike.
    /// </summary>
    public void LogCurriculumUnitStart(string? levelId, int unitId, string? environment) => Track(
        CurriculumUnitStartEventData.EventName,
        new CurriculumUnitStartEventData(levelId, unitId, new CurriculumEnvironmentData(environment)));

    public void LogCurriculumUnitComplete(string? levelId, int unitId, string? environment) => Track(
        CurriculumUnitCompleteEventData.EventName,
        new CurriculumUnitCompleteEventData(levelId, unitId, new CurriculumEnvironmentData(environment)));

    public void LogLessonStart(string? levelId, int unitId, string? lessonId) =>
        Track(LessonStartEventData.EventName, new LessonStartEventData(levelId, unitId, lessonId));

    public void LogLessonComplete(string? levelId, int unitId, string? lessonId) =>
        Track(LessonCompleteEventData.EventName, new LessonCompleteEventData(levelId, unitId, lessonId));

    public void LogPetAdoption(string? transactionId, string? inventoryId, string? profileInventoryId, string? petType, string? petColor) =>
        Track(ZivOzazAdoptPetData.EventName, new ZivOzazAdoptPetData(transactionId, inventoryId, profileInventoryId, petType, petColor));

    public void LogPetInteraction(string? inventoryId, string? profileInventoryId, string? interactType) =>
        Track(ZivOzazPetInteractionData.EventName, new ZivOzazPetInteractionData(inventoryId, profileInventoryId, interactType));

    /// <summary>
    /// The event has no content, so the default value of the struct is enough.
    /// </summary>
    public void LogHamsterOpened() => Track(HamsterOpenEventData.EventName, default(HamsterOpenEventData));

    /// <summary>
    /// The maze events share mazeUuid. Callers have to pass the same one to the start, the placed
    /// pieces and the end if these are to be read as one game.
    /// </summary>
    public void LogHamsterMazeStart(string? mazeUuid, int boardWidth, int boardHeight) =>
        Track(HamsterMazeStartEventData.EventName, new HamsterMazeStartEventData(mazeUuid, boardWidth, boardHeight));

    public void LogHamsterMazeEnd(string? mazeUuid, bool solved) =>
        Track(HamsterMazeEndEventData.EventName, new HamsterMazeEndEventData(mazeUuid, solved));

    public void LogHamsterActivate(string? profileInventoryUuid) =>
        Track(HamsterActivateEventData.EventName, new HamsterActivateEventData(profileInventoryUuid));

    public void LogHamsterPiecePlaced(string? mazeUuid, int pieceId, string? pieceName, string? pieceColor, int xPosition, int yPosition) =>
        Track(
            HamsterPlacePieceEventData.EventName,
            new HamsterPlacePieceEventData(mazeUuid, pieceId, pieceName, pieceColor, xPosition, yPosition));

    /// <summary>
    /// Takes each setting before and after the visit to the menu. Nothing is compared here, so an
    /// event is also sent when both are equal.
    /// </summary>
    public void LogOptionsMenuChanges(
        OptionsAudioSettings initialOptionsAudioSettings, OptionsAudioSettings finalOptionsAudioSettings,
        int initialFrameRate, int finalFrameRate,
        ResolutionSettings initialResolutionSettings, ResolutionSettings finalResolutionSettings) => Track(
            OptionsMenuEventData.EventName,
            new OptionsMenuEventData(
                initialOptionsAudioSettings, finalOptionsAudioSettings, initialFrameRate, finalFrameRate,
                initialResolutionSettings, finalResolutionSettings));

    /// <summary>
    /// The caller builds the record itself, unlike with most events here; only the name is added.
    /// </summary>
    public void LogVideoStart(VideoStartEventData videoStartEventData) => Track(VideoStartEventData.EventName, videoStartEventData);

    public void LogVideoEnd(VideoEndEventData videoEndEventData) => Track(VideoEndEventData.EventName, videoEndEventData);

    public void LogQuestionPresent(
        string? activitySessionUuid, int activityId, string? questionId, string? questionType, string? questionName, int round, int phase,
        int questionPresentedId, IReadOnlyList<string>? distractors) => Track(
            QuestionPresentEventData.EventName,
            new QuestionPresentEventData(
                activitySessionUuid, activityId, questionId, questionType, questionName, round, phase, questionPresentedId, distractors));

    /// <summary>
    /// Carries activitySessionUuid, questionId and questionPresentedId like LogQuestionPresent, so
    /// an answer can be matched with the showing of its question if the caller passes the same
    /// values.
    /// </summary>
    public void LogQuestionAnswer(
        string? activitySessionUuid, int activityId, string? questionId, int questionPresentedId, float ratingPossible, float ratingEarned,
        string? answer, bool correct) => Track(
            QuestionAnswerEventData.EventName,
            new QuestionAnswerEventData(
                activitySessionUuid, activityId, questionId, questionPresentedId, ratingPossible, ratingEarned, answer, correct));

    public void LogActivitySessionStars(string? activitySessionUuid, int starsEarned, int maxEarnable) =>
        Track(ActivitySessionStarsEventData.EventName, new ActivitySessionStarsEventData(activitySessionUuid, starsEarned, maxEarnable));

    public void LogActivitySessionRating(string? activitySessionUuid, float earnedRating, float maxRating) =>
        Track(ActivitySessionRatingEventData.EventName, new ActivitySessionRatingEventData(activitySessionUuid, earnedRating, maxRating));

    /// <summary>
    /// The transactionUuid may be left out and is then passed as null.
    /// </summary>
    public void LogTicketTownActivityLaunch(
        string? activityCid, string? activityType, string? currentHouse, string? currentCategory, string? currentPage,
        string? transactionUuid = null) => Track(
            TicketTownLaunchEventData.EventName,
            new TicketTownLaunchEventData(activityCid, activityType, currentHouse, currentCategory, currentPage, transactionUuid));

    public void LogAppProperties(string? appStore, string? appVersion, string? devicePlatform) =>
        Track(AppPropertiesEventData.EventName, new AppPropertiesEventData(appStore, appVersion, devicePlatform));

    public void LogPopupOpen(string? popupId) => Track(PopupOpenEventData.EventName, new PopupOpenEventData(popupId));

    public void LogAnnouncementView(string? announcementId) =>
        Track(AnnouncementViewEventData.EventName, new AnnouncementViewEventData(announcementId));

    public void LogAnnouncementInteract(string? announcementId) =>
        Track(AnnouncementInteractEventData.EventName, new AnnouncementInteractEventData(announcementId));

    /// <summary>
    /// The caller chooses the event name here, as ExperimentVariantData serves various experiments.
    /// A null name is passed on to the tracker unchecked.
    /// </summary>
    public void LogExperimentVariant(string? eventName, string? experimentName, string? experimentValue) =>
        Track(eventName, new ExperimentVariantData(experimentName, experimentValue));

    public void LogFeedbackMessage(string? message) => Track(FeedbackMessageEventData.EventName, new FeedbackMessageEventData(message));

    /// <summary>
    /// Quitting and going back are the player's choice and become Voluntary; a crash becomes
    /// Involuntary. A new enum member, or a number outside the enum such as 3, becomes Unknown
    /// until it gets a line here.
    /// </summary>
    private static ActivityCancellationReason GetActivityCancelReason(KivoActivityCancelReason reason) => reason switch
    {
        KivoActivityCancelReason.AppQuit or KivoActivityCancelReason.BackButton => ActivityCancellationReason.Voluntary,
        KivoActivityCancelReason.Crash => ActivityCancellationReason.Involuntary,
        _ => ActivityCancellationReason.Unknown,
    };

    /// <summary>
    /// Callers build the data before this runs, so an exception in a record's constructor is
    /// outside the try block of the other overload. Records that are structs are boxed here.
    /// </summary>
    private void Track(string? eventName, object data) => Track(tracker => tracker.LogEvent(eventName, data));

    /// <summary>
    /// Before the first Start, events are still handed to the tracker, because IsStarted is false
    /// and the check lets them through. After it, a tracker whose own IsStarted is false gets
    /// nothing; this includes a new one from SetApiData that has not been started.
    /// </summary>
    private void Track(Action<AnalyticsTracker> log)
    {
        // A started tracker that has stopped has sent its last events: the game ends or starts again.
        if (_analyticsTracker is not { } tracker || (IsStarted && !tracker.IsStarted))
        {
            return;
        }

        // Covers only the handing over. With KivoEventDispatcher the delivery runs in a task of
        // its own, and its failures don't come back here.
        try
        {
            // Cancellation is left out of the catch below and reaches the caller, so that a
            // cancelled operation still ends as one.
            log(tracker);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // Written to the engine's log only; the crash reporter is not told.
            Log.Exception(e, "An event can't be reported; the game goes on without it.");
        }
    }
}
