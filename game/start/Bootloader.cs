/*
 * Runs the start as one chain: OnCreate binds what reports failures, OnStart launches StartUp, and
 * that calls MakePersistentObjects for the loading screen and then Bootstrap for the services and
 * the first page. Services are shared through GlobalContext, so a Need call relies on an earlier
 * Bind, and moving a call upwards can break the start without a compile error. Slow work such as
 * the catalog download is begun early and waited for late. What the awaited steps throw,
 * cancellation aside, ends in StartUp's catch.
 */
using AdjustWrapper;
using App.Account;
using App.Announcements.Scripts;
using App.Audio;
using App.Core.Bootloader;
using App.CoreServices.DeepLinks;
using App.CoreServices.Identity;
using App.CoreServices.KivoAddressables;
using App.CoreServices.Logging;
using App.DebugMenu;
using App.DesktopSettingsMenu.Scripts;
using App.DevicePermissions.Scripts;
using App.ErrorHandler.Scripts;
using App.ErrorHandler.Scripts.Interface;
using App.Feedback.Scripts;
using App.LearningPath.Scripts;
using App.Loading;
using App.LoginRouting;
using App.OnAppStatusUpdate;
using App.RateThisApp.Scripts;
using App.RemoteValues;
using App.ServerTime;
using App.Start;
using App.Start.Rescue;
using App.UI.Errors;
using App.UI.Loading;
using App.Utilities;
using BuildVariant.Scripts;
using BuildVariant.Scripts.Data;
using Google.Protobuf;
using Kivo.Analytics;
using Kivo.Api;
using Localization.Scripts;
using Newtonsoft.Json;
using Zerin.Engine;
using Zerin.State;
using DesktopMenu = App.DesktopSettingsMenu.Scripts.DesktopSettingsMenu;

namespace App.Bootloader;

/// <summary>
/// Starts the game, from top to bottom: makes every service once, in the order in which they need each other, and opens
/// the first page. Features find the services in <see cref="GlobalContext.Context"/>.
/// </summary>
public sealed class Bootloader : Component
{
    private const string ClientOutOfDateRoute = "ClientOutOfDate";

    private static readonly TimeSpan[] PausesBetweenDownloads =
        [TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(2), TimeSpan.FromSeconds(4)];

    private static bool IsDesktop => Platform.Current.IsDesktop;

    protected override void OnCreate()
    {
        // Whatever fails from here on can be told.
        Bind(new ErrorPopup());

        Bind(new CrashlyticsService()).SetDeviceId(Application.DeviceId);
    }

    protected override void OnStart() => Loop.Forget(StartUp(Application.RunToken));

    private static async Task StartUp(CancellationToken ct)
    {
        try
        {
            // The first use of the reader takes a tenth of a second, in which the logo would stand still.
            var reader = Background.Run(static () => JsonConvert.DeserializeObject<BuildVariantConfigJson>("{}"), ct);
            SaveVersionFile();
            await MakePersistentObjects(ct);
            // The warm-up has run beside the two steps above. Joining it here lets its failure
            // reach the catch below and has it finished before Bootstrap begins.
            await reader;
            await Bootstrap(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The game could not start.");
            StartFailure.Tell(e);
        }
    }

    private static async Task MakePersistentObjects(CancellationToken ct)
    {
        var objects = Bind<IPersistentObjects>(new PersistentObjects());
        objects.CreateAndBindPersistentSceneNode<AudioPlayer, IAudioPlayer>("AudioPlayer");
        // Awaited, because the loading screen is needed from the context a few steps further down.
        await objects.AddPersistentPrefab<LoadingScreen, ILoadingScreen>(LoadingTemplate.Address).WaitAsync(ct);
        if (IsDesktop)
        {
            await objects.AddPersistentPrefab<DesktopMenu, IDesktopSettingsMenu>(DesktopMenuTemplate.Address).WaitAsync(ct);
        }

        // Not awaited, so the start goes on while the screen comes up. Bootstrap waits for
        // IsFullLayoutUp before it opens a page.
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT));
        var permissions = Bind(new DevicePermissionsService(Platform.Current.Kind));
        if (Platform.Current.Kind == PlatformKind.MacOS)
        {
            // The start doesn't wait for the player's answer.
            Loop.Forget(permissions.RequestSpecificAuthorization(AuthorizationType.Microphone));
        }
    }

    private static async Task Bootstrap(CancellationToken ct)
    {
        // A link that restarted the game still waits in the service of the last run.
        var deepLinks = Bind(Game.Current.Single<DeepLinkService>());
        // The service outlives a restart, so the flag may still be true from the last run. It
        // stays false until the services below are made and a waiting link has been dealt with.
        deepLinks.HasBooted = false;
        var appStatus = Bind(new OnAppStatusUpdateService());

        // Comes before the first use of BuildVariantSystem.Config and SupportsAdjust below.
        await BuildVariantSystem.Init().WaitAsync(ct);
        await LocalizationSystem.Init().WaitAsync(ct);

        // One instance is shared by the Api, the account model and the authentication, so that all
        // three work with the same identity.
        var identity = Bind(new IdentityModel());
        var servers = new BootstrapApi();
        var endpoints = await ServerChoice.FindEndpoints(servers).WaitAsync(ct);
        var crashes = GlobalContext.Need<CrashlyticsService>();
        crashes.SetEnvironment(servers.Domain);

        // Bound before it downloads, so that a start that fails from here on gives its catalog back.
        var catalogs = Bind(new AddressablePathResolutionService(servers.GetCatalogResources(), AppInfo.GetBuildTarget()));
        // Only begins the download; WaitForContent looks for the result after the other services
        // are made.
        catalogs.DownloadCatalogs();
        // Declared as IApi on purpose: Bind(api) below takes its type from the variable, and other
        // code asks the context for IApi.
        IApi api = new Api(endpoints, identityModel: identity);
        deepLinks.Api = api;
        Bind<IErrorHandlerService>(new ErrorHandlerService(api, GlobalContext.Need<ErrorPopup>()));

        var analytics = new AnalyticService(api, endpoints, crashes);
        analytics.Start();
        if (BuildVariantSystem.SupportsAdjust())
        {
            analytics.AttachAdjustService(Bind(StartAttribution()));
        }

        Bind(analytics);
        if (StartOptions.Current.HasTools && !AppInfo.IsProdBuild())
        {
            DebugOptions.Create();
        }

        var navigator = new BootstrapNavigation().Bootstrap();
        navigator.OnPageLoad += page => Report(() => analytics.LogAreaChanged(page));

        var time = new TimeService(api, appStatus);
        // Unlike the later refreshes on focus, this first reading is awaited and its failure is
        // not caught here, so without the server's time the start fails.
        await time.CalculateServerToLocalTicks().WaitAsync(ct);
        Bind(time);
        Bind(new RemoteValueFrictionlessOnboarding());
        Bind(new RemoteValuePushNotification());

        var account = new AccountModel(api, analytics, identity);
        Bind(new LogService(api, account));
        // Looks the service up on each change and allows for null, since AdjustService is bound
        // only in builds that support it.
        account.AddListener(static state => GlobalContext.Context.Find<AdjustService>()?.SetUserToProductUuid(state.UserToProductUuid ?? ""));
        account.OnLogout += static () => ForgetPath(LearningPathModel.OnLogout);
        account.ProfileModel.OnChangeProfile += static (from, to) => ForgetPath(() => LearningPathModel.OnProfileChange(from, to));
        account.ProfileModel.OnActiveProfileGone += NextChild.GoOn;
        navigator.OnPageLoad += page =>
        {
            if (page.FromId == UnitBridge.Route)
            {
                AnnouncementTracker.NoteVisit(page.ToId, account.ProfileModel.ActiveProfileUuid ?? "");
            }
        };
        var authentication = new AuthenticationService(identity) { SignOut = account.Logout };
        authentication.OnLogAuthentication += analytics.LogAccountLogin;
        deepLinks.Authentication = authentication;
        var (rating, feedback) = (new RateAppService(), new FeedbackService());
        // Handlers of an event run in the order in which they were added, so analytics learns of
        // the account before rating and feedback do.
        authentication.OnAuthenticationSuccess += analytics.SetAccountInfo;
        authentication.OnAuthenticationSuccess += rating.SetSession;
        authentication.OnAuthenticationSuccess += feedback.SetSession;

        Bind(new AnnouncementService(api, account, analytics));
        Bind(servers);
        Bind(api);
        Bind(navigator);
        Bind(authentication);
        Bind(account);
        Bind(rating);
        Bind(feedback);
        // Needs IApi in the context, and binds the ApiUrl that the next statement asks for. It
        // can't move above Bind(api) or below the routing service.
        await ResourceEnumerate(ct);
        Bind(new LoginRoutingService(
            navigator, account, authentication, GlobalContext.Need<DevicePermissionsService>(), GlobalContext.Need<ApiUrl>()));
        await WaitForContent(catalogs, ct);
        await Loop.Until(() => GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), ct);
        // Without automatic accounts and without a stored token the check is skipped, and a
        // waiting link stays pending for the next step.
        if (BuildVariantSystem.Config.AutoAccountCreation || !string.IsNullOrEmpty(identity.Token))
        {
            await deepLinks.DropUnlessReal().WaitAsync(ct);
        }

        if (deepLinks.HasPendingLink)
        {
            // Its late answer would take away the session that is checked below.
            await deepLinks.LogoutCurrentUserAndClearData().WaitAsync(ct);
        }

        deepLinks.HasBooted = true;
        if (BuildVariantSystem.Config.PushNotificationEnabled)
        {
            GlobalContext.Need<DevicePermissionsService>().AddSpecificAuthorization(Platform.Current.Kind, AuthorizationType.Push);
        }

        var isSupported = await ValidateAppVersion().WaitAsync(ct);
        // An unsupported version ends the start here on phones, with only the out-of-date page
        // open. Desktops go on to the session in spite of it.
        if (!isSupported && !IsDesktop)
        {
            navigator.PushNamed(ClientOutOfDateRoute);
            return;
        }

        analytics.LogAppProperties(AppInfo.GetAppStore(), Application.Version, AppInfo.GetPlatformName());
        await RescueChoice.Offer(ct);
        await SessionStart.SessionValidate(ct);
    }

    /// <summary>Asks the account service where everything is.</summary>
    public static async Task ResourceEnumerate(CancellationToken ct)
    {
        // Public and static, so that ParentSample can fetch the addresses too. The caller must
        // have bound IApi; afterwards ApiUrl can be found in the context.
        var request = new AcResource.EnumerateRequest { Platform = AcResource.Platform.Mobile };
        var reply = await GlobalContext.Need<IApi>().RequestProtobuf<AcResource.EnumerateResponse>("account_enumerate", request.ToByteArray()).WaitAsync(ct);
        Bind(ApiUrl.From(reply));
    }

    private static async Task<bool> ValidateAppVersion() =>
        (await GlobalContext.Need<AuthenticationService>().AuthenticateAppVersion(GlobalContext.Need<IApi>(), Application.Version)).IsSupported;

    private static AdjustService StartAttribution()
    {
        var config = BuildVariantSystem.Config;
        return new AdjustService(config.AdjustTokens?.App ?? "", config.ZerinProductUuid ?? "", Application.DeviceId);
    }

    // Only whoever was on the path has left one behind.
    private static void ForgetPath(Action forget)
    {
        // The handlers that call this stay subscribed for the whole run, also while no path model
        // is bound; then there is nothing to forget.
        if (GlobalContext.Context.Find<LearningPathModel>() is not null)
        {
            forget();
        }
    }

    // A page opens whether or not somebody can be told of it.
    private static void Report(Action report)
    {
        try
        {
            report();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "A change of page was not reported.");
        }
    }

    private static async Task WaitForContent(AddressablePathResolutionService catalogs, CancellationToken ct)
    {
        // Has no end condition of its own: the loop is left by the return, by the throw after the
        // last attempt, or by cancellation.
        for (var attempt = 0; ; attempt++)
        {
            await Loop.Until(() => catalogs.DownloadedAllCatalogs, ct);
            // A finished download is not yet a success; the main catalog must be there as well.
            if (catalogs.HasMainCatalog)
            {
                return;
            }

            // With three pauses there are four checks: attempts 0, 1 and 2 are followed by pauses
            // of 1, 2 and 4 seconds, and attempt 3 equals the length and throws. The index below
            // thus stays within the array.
            if (attempt == PausesBetweenDownloads.Length)
            {
                // Asks the server once more to tell the two causes apart: if it answers, the
                // lessons are missing, otherwise the connection is.
                throw await GlobalContext.Need<IApi>().IsReachable().WaitAsync(ct)
                    ? new CannotStartException("start_no_lessons", null, new FileNotFoundException("The main catalog of the lessons is missing."))
                    : new NoConnectionException("The content delivery doesn't answer.");
            }

            await Loop.Delay(PausesBetweenDownloads[attempt], ct);
            // Reset before the new download, or the wait at the top of the loop would return at
            // once with the old result.
            catalogs.DownloadedAllCatalogs = false;
            catalogs.DownloadCatalogs();
        }
    }

    private static void SaveVersionFile()
    {
        if (!IsDesktop)
        {
            return;
        }

        // Only file and access errors are passed over, as the game can run without the note.
        // Others reach StartUp and stop the start.
        try
        {
            VersionFileWriter.SaveVersionFile(Application.Version);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The version could not be noted for the installer: {e.Message}");
        }
    }

    /// <summary>
    /// Registers the service under T, which is the static type of the argument unless it is named.
    /// PersistentObjects is therefore bound with an explicit IPersistentObjects, the type under
    /// which it is to be found. Returns the service, so that making, binding and using it fit in
    /// one expression.
    /// </summary>
    private static T Bind<T>(T service)
    {
        GlobalContext.Context.Bind<T>(service);
        return service;
    }
}
