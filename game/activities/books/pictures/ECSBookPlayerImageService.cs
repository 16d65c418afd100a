using App.Activities.Books.Pages;
using App.Activities.Books.Pictures;
using App.Activities.Books.Player;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.CoroutineServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Has the pictures of the open pages and their neighbours ready, and lets go of all others.</summary>
public sealed class ECSBookPlayerImageService(
    IAppConfig appConfig,
    IECSBookPlayerAPIService apiService,
    ICoroutineService coroutineService,
    IECSBookPlayerUIViewController uiController,
    IBookAssetResolver bookAssetResolver,
    BookObjects objects) : IECSBookPlayerImageService, IDisposable
{
    private BookPicture[] _pictures = [];
    private BookTextureAssetDownloader? _downloader;
    private bool _isFree;
    private bool _eventFired;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _downloader = new BookTextureAssetDownloader(coroutineService, apiService, bookAssetResolver);
        _isFree = apiService.DoesSystemContainType("video");
        _pictures =
        [
            .. apiService.EntitiesContainingType("parent", "image").Select(entity =>
            {
                var page = objects.Containers.GetValueOrDefault(entity.Read("parent", "uuid") ?? "");
                var node = BookPicture.MakeNode(entity, page, appConfig.BookLayerName);
                objects.Pictures[entity.Uuid] = node;
                return new BookPicture(entity, apiService.GetCdnUrl(entity.Read("image", "url") ?? ""), node);
            }),
        ];
        bookAssetResolver.Collect(_pictures.Select(static picture => picture.Url));
        uiController.ResetUpdateLoopOnScrub += ResetUpdateLoop;
        Initialized = true;
    }

    public void ResetUpdateLoop(bool update) => _eventFired = update;

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        if (_eventFired)
        {
            return;
        }

        _eventFired = true;
        foreach (var picture in _pictures)
        {
            var page = apiService.UUIDEntityContainerDictionary[picture.Page];
            var isNeeded = page.IsReachable() || CoverList.IsCover(page);
            if (isNeeded == picture.IsWanted)
            {
                continue;
            }

            picture.IsWanted = isNeeded;
            if (isNeeded)
            {
                Request(picture);
            }
            else
            {
                _downloader?.CancelRequest(picture.Url);
                LetGo(picture);
            }
        }

        _downloader?.DownloadBatch();
    }

    public void SystemEnd(IECSTimelineState state)
    {
        uiController.ResetUpdateLoopOnScrub -= ResetUpdateLoop;
        _downloader?.Dispose();
        _downloader = null;
    }

    public void Dispose()
    {
        _downloader?.Dispose();
        Array.ForEach(_pictures, LetGo);
    }

    private void LetGo(BookPicture picture)
    {
        var texture = picture.Release();
        if (!Array.Exists(_pictures, other => other.Texture == texture))
        {
            texture?.Dispose();
        }
    }

    private void Request(BookPicture picture)
    {
        var request = _downloader?.AddTextureToDownloadQueue(picture.Url, picture.Page);
        request?.Then(texture =>
        {
            if (picture.IsWanted && picture.Node.IsAlive)
            {
                picture.Show(texture, _isFree);
            }
            else
            {
                texture.Dispose();
            }
        });
        request?.Catch(e => Log.Warning($"A page is shown without a picture: {e.Message}"));
    }
}
