using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Common;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.CDNServices.V1.Interfaces;
using Zerin.ECS.V1;
using Zerin.JsonServices.V1.Interfaces;
using Zerin.Promises.V1.Interfaces;

namespace BookPlayer.Scripts.Bookplayer;

public sealed class BookBridge : IBookBridge
{
    private const string ContentFolder = "content";

    public event Action<float>? OnAllSaidEvent;

    public event Action<float>? OnBookEndEvent;

    public event Action? OnBackEvent;

    public bool IsBridgeReady { get; set; }

    public IPromise LoadBook(BridgeArguments args)
    {
        var entities = args.Context.Services.Resolve<IJsonService>().Deserialize<Entity[]>(args.Payload);
        return LoadBook(args.Context, new(args.ActivityId, args.CdnRootUrl, entities));
    }

    public IPromise LoadBook(BookPlayerContext context, BookPlayerData data)
    {
        var services = context.Services;
        services.Resolve<ICDNService>().SetRoot(new Uri(data.CdnRootUrl), ContentFolder);
        services.Resolve<IRuntimeCache>().AddForSession(new BookPlayerArgs(data.ActivityId, 0));
        var (wrapper, handler) = (services.Resolve<IBookWrapper>(), services.Resolve<IBookHandler>());
        wrapper.OnBookReady += handler.OnBookReady;
        wrapper.OnBackNavigation += OnBackEvent;
        wrapper.OnAllSaid += OnAllSaidEvent;
        wrapper.OnBookEnd += OnBookEndEvent;
        return wrapper.Initialize(data);
    }
}
