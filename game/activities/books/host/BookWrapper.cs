using System.Globalization;
using App.Activities.Books.Host;
using App.Activities.Books.Pictures;
using App.Activities.Books.Touch;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class BookWrapper(
    IBookContextGetter contextGetter,
    IECSTimelineController clock,
    IBookPlayerOrientation orientation,
    IViewFactory viewFactory,
    IECSBookPlayerAPIService book,
    IBookAssetResolver assets) : IBookWrapper
{
    private ActivitySessionPayload.Session _activeSession = new(Guid.Empty);

    public Action<ISessionValues>? UpdateActivitySession { get; set; }

    public Action<bool>? OnFavoriteUpdated { get; set; }

    public Action<float>? OnAllSaid { get; set; }

    public Action<float>? OnBookEnd { get; set; }

    public Action? OnBookReady { get; set; }

    public Action? OnBackNavigation { get; set; }

    public string CurrentMode => _activeSession.SessionDetails?.PlayerMode ?? "";

    public double PreviousTime =>
        _activeSession.SessionDetails is { PlayerTime.Length: > 0 } details ? double.Parse(details.PlayerTime, CultureInfo.InvariantCulture) : 0;

    public void StorePayloadValues(ActivitySessionPayload.Session session) => _activeSession = session;

    public bool IsActivitySessionActive() => _activeSession.ActivitySessionUuid != Guid.Empty;

    public IPromise Initialize(BookPlayerData data)
    {
        book.ConvertPayloadToEntities(data);
        _activeSession = data.SessionData ?? new(Guid.Empty);
        var settings = new PlayerSettingsComponent(false, book.EntitiesContainingType("playerSettings").Length > 0);
        orientation.CacheBookPlayerOrientationFromPayload(settings);
        orientation.CacheActionPageOrientationFromPayload(settings);
        var ready = new Promise("The book is built");
        orientation.ActivateActionPageOrientation().Then(() =>
        {
            try
            {
                Build();
            }
#pragma warning disable CA1031 // Whoever opened the book brings the child back.
            catch (Exception e)
#pragma warning restore CA1031
            {
                ready.Fail(e);
                return;
            }

            ready.Resolve();
        });
        return ready;
    }

    private void Build()
    {
        var services = contextGetter.GetBookContext().Services;
        if (book.DoesSystemContainType("bookSettings"))
        {
            if (assets.GetAsset("ECSBook_animated") is { } model)
            {
                viewFactory.Create<IECSBookModelController>(model, null, null).Initialize();
                services.Resolve<LivingPictures>(model);
            }

            if (assets.GetAsset("InputManager") is { } input)
            {
                services.Resolve<IECSInputManager>(input);
                services.Resolve<BookHands>().Hold(input.Find(TouchTemplate.Area));
            }
        }

        assets.GetAsset("ECSBookPlayerBackground");
        var hud = assets.GetAsset("ECSBookPlayerUI") ?? throw new InvalidOperationException("The book's controls are missing.");
        services.Resolve<IECSBookPlayerAudioController>();
        viewFactory.Create<IECSBookPlayerUIViewController>(hud, null, null);
        clock.OnAllSaid += (_, end) => OnAllSaid?.Invoke(ShareOf(end));
        clock.OnBookEnd += (_, end) => OnBookEnd?.Invoke(ShareOf(end));
        clock.SystemStart();
        var menu = assets.GetAsset("ECSBookPlayerActionPageUI") ?? throw new InvalidOperationException("The book's menu is missing.");
        viewFactory.Create<IBookModeSelector>(menu, null, null);
        services.Resolve<ICursorInputService>();
        OnBookReady?.Invoke();
    }

    /// <summary>Nothing of a book without any length can have been read.</summary>
    private static float ShareOf(EndBookActivityArgs end) => end.BookDuration > 0 ? Math.Clamp(end.EffectiveTime / end.BookDuration, 0, 1) : 0;
}
