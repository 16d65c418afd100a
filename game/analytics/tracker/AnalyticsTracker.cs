using Tevra.Runtime.Analytics;
using Tevra.Runtime.Device;
using Tevra.Runtime.Event;
using Tevra.Runtime.Event.Account;
using Tevra.Runtime.Event.Activity;
using Tevra.Runtime.Event.Economy;
using Tevra.Runtime.Event.Navigation;
using Tevra.Runtime.Event.Profile;
using Tevra.Runtime.Event.UserInterface;
using Tevra.Runtime.Helpers;
using Tevra.Runtime.Networking;
using Tevra.Runtime.Pipeline;
using Tevra.Runtime.Store;
using Tevra.Runtime.User;
using Zerin.Engine;

namespace Tevra.Runtime;

/// <summary>
/// Turns each call into one event and sees to it that it leaves: at once, or together with others. What waits when the
/// game ends leaves then.
/// </summary>
public sealed class AnalyticsTracker : IDisposable
{
    private readonly IUserInfoProvider _userInfoProvider;
    private readonly IEventDispatcher _dispatcher;
    private readonly EventFactory _factory;
    private readonly InMemoryStoreDriver _store = new();
    private readonly DispatchCoordinator _coordinator;
    private string? _accountId;

    public AnalyticsTracker(
        IDeviceInfoProvider? deviceInfoProvider = null,
        IAppInfoProvider? appInfoProvider = null,
        IEventDispatcher? eventDispatcher = null,
        IDispatchSerializer? serializer = null,
        IEndpointProvider? endpointProvider = null,
        IClientContextProvider? clientContextProvider = null,
        IUserInfoProvider? userInfoProvider = null)
    {
        deviceInfoProvider ??= new DefaultDeviceInfoProvider();
        _userInfoProvider = userInfoProvider ?? new DefaultUserInfoProvider();
        _dispatcher = eventDispatcher ?? new DefaultEventDispatcher(
            new DispatcherConfig(endpointProvider?.GetUri().AbsoluteUri), serializer ?? new JsonSerializer());
        _factory = new EventFactory(
            appInfoProvider ?? new TevraAppInfoProvider(),
            deviceInfoProvider,
            clientContextProvider ?? new DefaultClientContextProvider(deviceInfoProvider),
            _userInfoProvider);

        _coordinator = new DispatchCoordinator { Dispatcher = _dispatcher, Store = _store };
        var helper = new Node("tevra://Analytics_AppStateWatcher", _coordinator);
        helper.SetParent(null);
        Scene.KeepAcrossLoads(helper);
        Game.Current.Quitting += Stop;
    }

    public bool IsStarted { get; private set; }

    public TrackingMode TrackingMode { get; set; } = TrackingMode.Direct;

    /// <summary>Forgets who plays.</summary>
    public void Start()
    {
        _accountId = null;
        _userInfoProvider.Initialize(null, null, null);
        IsStarted = true;
    }

    public void Stop()
    {
        _coordinator.SendAllInStore();
        IsStarted = false;
    }

    /// <summary>Sends what waits, and takes the tracker out of the running game.</summary>
    public void Dispose()
    {
        Game.Current.Quitting -= Stop;
        Stop();
        _coordinator.Node.Destroy();
    }

    public void SetAccountId(string? accountId)
    {
        _accountId = accountId;
        _userInfoProvider.AccountId = accountId;
    }

    public void SetUserId(string? userId) => _userInfoProvider.ProfileId = userId;

    public void SetUserToProductId(string? userToProductId) => _userInfoProvider.UserToProductId = userToProductId;

    public string? GetCurrentAccountId() => _accountId;

    public void LogEvent(string? name, object? eventData)
    {
        RequireStart();
        var created = _factory.CreateEvent(name, eventData);
        if (TrackingMode == TrackingMode.Direct)
        {
            _dispatcher.Send(created);
        }
        else if (TrackingMode == TrackingMode.Batched)
        {
            _store.Put(created);
        }
    }

    /// <summary>Events with custom data always wait for the next batch.</summary>
    public void LogEvent(string? name, object? eventData, object? customData)
    {
        RequireStart();
        _store.Put(_factory.CreateEvent(name, eventData, customData));
    }

    public void LogAccountCreated(string? type, string? accountId, bool isTestAccount) =>
        LogEvent("account.create", new AccountCreatedEventData(type, accountId, isTestAccount));

    public void LogAccountLogin(string? accountId, string? userToProductUuid, string? loginType, bool isSuccess) =>
        LogEvent("account.login", new AccountLoginEventData(accountId, userToProductUuid, loginType, isSuccess));

    // The server has always known a change of an account by the name of its creation.
    public void LogAccountUpdated(IReadOnlyDictionary<string, string>? changes) =>
        LogEvent("account.create", new AccountUpdatedEventData(changes));

    public void LogActivitySessionStarted(
        string? activitySessionUuid, string? activityId, string? activityLabel, string? activityType, bool resume, string? launchContext,
        object? customData = null) => LogEvent(
            "activity.session.start",
            new ActivitySessionStartedEventData(activitySessionUuid, activityId, activityLabel, activityType, resume, launchContext),
            customData);

    public void LogActivitySessionCancelled(
        string? activitySessionUuid, int activitySessionLengthSec, string? activityId, string? activityLabel, string? activityType,
        ActivityCancellationReason cancelReason) => LogEvent(
            "activity.session.cancel",
            new ActivitySessionCancelledEventData(
                activitySessionUuid, activitySessionLengthSec, activityId, activityLabel, activityType, cancelReason, LaunchContext: null));

    public void LogActivitySessionCompleted(string? activitySessionId, int activitySessionLengthSec, string? activityId) =>
        LogEvent("activity.session.complete", new ActivitySessionCompletedEventData(activitySessionId, activitySessionLengthSec, activityId));

    public void LogAreaChanged(string? fromPageId, string? fromPageName, string? toPageId, string? toPageName, string? referrer) =>
        LogEvent("area.change", new AreaChangedEventData(fromPageId, fromPageName, toPageId, toPageName, referrer));

    public void LogElementInteracted(
        string? interactType, string? elementId, string? elementName, string? elementDisplayValue, string? interactPathId,
        string? interactPathName) => LogEvent(
            "element.interact",
            new ElementInteractedEventData(interactType, elementId, elementName, elementDisplayValue, interactPathId, interactPathName));

    public void LogProfileCreated(string? type, string? accountId, string? profileId, int birthMonth, int birthYear) =>
        LogEvent("profile.create", new ProfileCreatedEventData(type, accountId, profileId, birthMonth, birthYear));

    public void LogProfileChanged(string? fromAccountId, string? fromProfileId, string? toAccountId, string? toProfileId, string? changeType) =>
        LogEvent("profile.change", new ProfileChangeEventData(fromAccountId, fromProfileId, toAccountId, toProfileId, changeType));

    public void LogCurrencySource(
        string? transactionUuid, string? currencyType, float currencyAmount, float currencyBalance, string? sourceType, string? sourceValue) =>
        LogEvent(
            "currency.source",
            new CurrencySourceEventData(transactionUuid, currencyType, currencyAmount, currencyBalance, sourceType, sourceValue));

    public void LogCurrencySource(
        string? transactionUuid, string? currencyType, float currencyAmount, float currencyBalance, string? sourceType, string? sourceValue,
        object? customData) => LogEvent(
            "currency.source",
            new CurrencySourceEventData(transactionUuid, currencyType, currencyAmount, currencyBalance, sourceType, sourceValue),
            customData);

    public void LogCurrencySink(
        string? transactionUuid, string? currencyType, float currencyAmount, float currencyBalance, string? sinkType, string? sinkValue) =>
        LogEvent(
            "currency.sink",
            new CurrencySinkEventData(transactionUuid, currencyType, currencyAmount, currencyBalance, sinkType, sinkValue));

    private void RequireStart()
    {
        if (!IsStarted)
        {
            throw new TrackerNotStartedException();
        }
    }
}
