using App.Activities.Books.Host;
using App.Activities.Books.Narration;
using App.Activities.Books.Pages;
using App.Activities.Books.Pictures;
using App.Activities.Books.Touch;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Common;
using Zerin.BookPlayer.V3.Factories;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.BookPlayer.V3.Sample;
using Zerin.TorvikIoc.Core.V1.Interfaces;
using Zerin.UIServices.V1.Interfaces;

namespace BookPlayer.Scripts.Bookplayer;

/// <summary>Puts a book player together. It lives as long as the scene, and so does the book.</summary>
public sealed class BookPlayerContext : AppContext
{
    public IBookBridge BookBridge { get; } = new BookBridge();

    public IContainer Services => Container ?? throw new InvalidOperationException("The book is closed.");

    protected override void OnSetupBindings(IContainer container)
    {
        base.OnSetupBindings(container);
        BindBook(container);
        BindSystems(container);
        BindViews(container);
        container.Bind<IBookContextGetter>().To<SampleBookContextGetter>().AsSingleton();
        container.Bind<IBookWrapper>().To<BookWrapper>().AsSingleton();
        container.Bind<PictureFiles>().AsSingleton();
        container.Bind<IBookAssetResolver>().To<SampleBookAssetResolver>().AsSingleton();
        container.Bind<IBookHandler>().To<SampleBookHandler>().AsSingleton();
        LinkViews(container.Resolve<IViewFactory>());
        BookBridge.IsBridgeReady = true;
    }

    private static void BindBook(IContainer container)
    {
        container.Bind<IAppConfig>().To<BookAppConfig>().AsSingleton();
        container.Bind<IRuntimeCache>().To<RuntimeCache>().AsSingleton();
        container.Bind<IECSBookPlayerAPIService>().To<ECSBookPlayerAPIService>().AsSingleton();
        container.Bind<IECSSystemRunner>().To<ECSSystemRunner>().AsSingleton();
        container.Bind<IECSTimelineController>().To<ECSTimelineController>().AsSingleton();
        container.Bind<IBookPlayerState>().To<BookPlayerState>().AsSingleton();
        container.Bind<IBookPlayerOrientation>().To<BookPlayerOrientation>().AsSingleton();
        container.Bind<IObjectPooling>().To<ObjectPooling>().AsSingleton();
        container.Bind<IPointerEventHandlerFactory>().To<PointerEventHandlerFactory>().AsSingleton();
        container.Bind<IComponentFactory>().To<ComponentFactory>().AsSingleton();
        container.Bind<IECSNavigation>().To<ECSNavigation>().AsSingleton();
        container.Bind<IFacadeSystemRunner>().To<FacadeSystemRunner>().AsSingleton();
        container.Bind<IBookLauncher>().To<BookLauncher>();
        container.Bind<BookObjects>().AsSingleton();
        container.Bind<BookSounds>().AsSingleton();
        container.Bind<BookHands>().AsSingleton();
        container.Bind<HeldPage>().AsSingleton();
        container.Bind<BookSpeech>().AsSingleton();
        container.Bind<LivingPictures>().AsSingleton();
    }

    private static void BindSystems(IContainer container)
    {
        container.Bind<IECSBookPlayerAudioController>().To<ECSBookPlayerAudioController>().AsSingleton();
        container.Bind<IECSBookSpreadService>().To<ECSBookSpreadService>().AsSingleton();
        container.Bind<IECSBookSinglePageService>().To<ECSBookSinglePageService>().AsSingleton();
        container.Bind<IECSPageContainerService>().To<ECSPageContainerService>().AsSingleton();
        container.Bind<IECSBookFrontCoverService>().To<ECSBookFrontCoverService>().AsSingleton();
        container.Bind<IECSBookBackCoverService>().To<ECSBookBackCoverService>().AsSingleton();
        container.Bind<IECSBookAnimationService>().To<ECSBookAnimationService>().AsSingleton();
        container.Bind<IECSPageTurnService>().To<ECSPageTurnService>().AsSingleton();
        container.Bind<IECSBookPlayerImageService>().To<ECSBookPlayerImageService>().AsSingleton();
        container.Bind<IECSBookPlayerHighlightSystemVC>().To<ECSBookPlayerHighlightSystemVC>().AsSingleton();
        container.Bind<IECSBookPlayerAnimationService>().To<ECSBookPlayerAnimationService>().AsSingleton();
        container.Bind<IECSOrientationSystem>().To<ECSOrientationSystem>().AsSingleton();
        container.Bind<IECSBookPlayerReadWithPauseService>().To<ECSBookPlayerReadWithPauseService>().AsSingleton();
        container.Bind<IECSBookPlayerReplayPage>().To<ECSBookPlayerReplayPage>().AsSingleton();
        container.Bind<IECSInputManager>().To<ECSInputManager>().AsSingleton();
        container.Bind<IECSInputManagerSystem>().To<ECSInputManagerSystem>().AsSingleton();
    }

    private static void BindViews(IContainer container)
    {
        container.Bind<IECSBookPlayerUIView>().To<ECSBookPlayerUIView>().AsSingleton();
        container.Bind<IECSBookPlayerUIViewController>().To<ECSBookPlayerUIViewController>().AsSingleton();
        container.Bind<IECSBookModelView>().To<ECSBookModelView>().AsSingleton();
        container.Bind<IECSBookModelController>().To<ECSBookModelController>().AsSingleton();
        container.Bind<ITimelineSliderView>().To<TimelineSliderView>();
        container.Bind<ITimelineSliderViewController>().To<TimelineSliderViewController>();
        container.Bind<ECSBookPlayerActionPageView>().AsSingleton();
        container.Bind<IBookModeSelector>().To<ECSBookPlayerSimpleActionPageViewController>().AsSingleton();
    }

    private static void LinkViews(IViewFactory views)
    {
        views.Link<ITimelineSliderViewController, ITimelineSliderView>().Scoped<BookPlayerContext>();
        views.Link<IECSBookPlayerUIViewController, IECSBookPlayerUIView>().Scoped<BookPlayerContext>();
        views.Link<IBookModeSelector, ECSBookPlayerActionPageView>().Scoped<BookPlayerContext>();
        views.Link<IECSBookModelController, IECSBookModelView>().Scoped<BookPlayerContext>();
    }
}
