using Zerin.ApiServices.V1.Core;
using Zerin.ApiServices.V1.Interfaces;
using Zerin.AssetServices.V1.Core;
using Zerin.AssetServices.V1.Interfaces;
using Zerin.AudioServices.V1.Core;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.BookPlayer.V3.Sample;
using Zerin.CacheServices.V1.Core;
using Zerin.CacheServices.V1.Interfaces;
using Zerin.CDNServices.V1.Core;
using Zerin.CDNServices.V1.Interfaces;
using Zerin.CoroutineServices.V1;
using Zerin.CoroutineServices.V1.Interfaces;
using Zerin.JsonServices.V1.Core;
using Zerin.LogServices.Engine.V1.Core;
using Zerin.LogServices.Interfaces.V1.Interfaces;
using Zerin.TorvikIoc.Core.V1;
using Zerin.TorvikIoc.Core.V1.Interfaces;
using Zerin.UIComponents.PooledScrollRect.V1.Core;
using Zerin.UIComponents.PooledScrollRect.V1.Interfaces;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;
using Zerin.WebServices.V1.Core;
using Zerin.WebServices.V1.Interfaces;

namespace BookPlayer.Scripts;

/// <summary>What a book player stands on.</summary>
public class AppContext : Context
{
    protected override void OnSetupBindings(IContainer container)
    {
        container.Bootstrap<JsonServiceBootstrap>();
        container.Bind<ILogService>().To<EngineLogService>().AsSingleton();
        container.Bind<IWebService>().To<WebService>().AsSingleton();
        container.Bind<IWebRequestFactory>().To<WebRequestFactory>().AsSingleton();
        container.Bind<IApiServiceConfigProvider>().To<ApiServiceConfigProvider>().AsSingleton();
        container.Bind<IApiService>().To<ApiService>().AsSingleton();
        container.Bind<IRemoteAssetService>().To<RemoteAssetService>().AsSingleton();
        container.Bind<ICacheService>().To<CacheService>().AsSingleton();
        container.Bind<IDabriCDNRequestFactory>().To<DabriCDNRequestFactory>().AsSingleton();
        container.Bind<ICDNRequestFactory>(container.Resolve<IDabriCDNRequestFactory>()).AsSingleton();
        container.Bind<ICDNService>().To<CDNService>().AsSingleton();
        container.Bind<ICoroutineService>().To<CoroutineService>().AsSingleton();
        container.Bind<IDeviceOrientationDataFactory>().To<DeviceOrientationDataFactory>().AsSingleton();
        container.Bind<IScreenService>().To<ScreenService>().AsSingleton();
        container.Bind<IAudioService>().To<AudioService>().AsSingleton();
        container.Bind<ISoundBankResolver>().To<SoundBankResolver>().AsSingleton();
        container.Bind<ISoundFactory>().To<SoundFactory>().AsSingleton();
        container.Bind<ISound>().To<Sound>();
        container.Bind<ICursorResolver>().To<CursorResolver>().AsSingleton();
        container.Bind<ICursorService>().To<CursorService>().AsSingleton();
        container.Bind<ICursorInputService>().To<CursorInputService>().AsSingleton();
        container.Bind<IViewInjector>().To<ViewInjector>().AsSingleton();
        container.Bind<IViewFactory>().To<ViewFactory>().AsSingleton();
        container.Bind<IPooledScrollRect>().To<PooledScrollRect>();
    }
}
