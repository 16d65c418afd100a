using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.CoroutineServices.V1.Interfaces;
using Zerin.Engine;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Fetches pictures: those of the open pages all at once, all others while nobody waits.</summary>
public sealed class BookTextureAssetDownloader(ICoroutineService coroutineService, IECSBookPlayerAPIService apiService, IBookAssetResolver bookAssetResolver) : IDisposable
{
    private const int UnseenAtOnce = 2;
    private const int Attempts = 3;
    private const float SecondsBetweenAttempts = 1;

    private readonly List<QueuedTextureDownload> _waiting = [];
    private readonly Dictionary<string, QueuedTextureDownload> _byUrl = [];
    private int _running;
    private bool _isDisposed;

    /// <summary>Who asks for a picture that is on its way already shares it.</summary>
    public IPromise<Texture> AddTextureToDownloadQueue(string url, string parentContainer)
    {
        if (!_byUrl.TryGetValue(url, out var download))
        {
            _byUrl[url] = download = new(url, parentContainer);
            _waiting.Add(download);
        }

        return download.Promise;
    }

    public void DownloadBatch()
    {
        while ((_waiting.Find(IsShowing) ?? (_running < UnseenAtOnce ? _waiting.FirstOrDefault() : null)) is { } next)
        {
            _waiting.Remove(next);
            _running++;
            coroutineService.RunCoroutine(Download(next));
        }
    }

    public void CancelRequest(string url)
    {
        if (_byUrl.Remove(url, out var download))
        {
            _waiting.Remove(download);
            download.Status = PromiseStatus.Cancel;
        }
    }

    public void CancelAllRequests()
    {
        foreach (var url in _byUrl.Keys.ToArray())
        {
            CancelRequest(url);
        }
    }

    public void Dispose()
    {
        _isDisposed = true;
        CancelAllRequests();
    }

    private bool IsShowing(QueuedTextureDownload download) => apiService.UUIDEntityContainerDictionary.GetValueOrDefault(download.Page)?.IsShowing() ?? false;

    private IEnumerator<float> Download(QueuedTextureDownload download)
    {
        download.Status = PromiseStatus.Started;
        string? error = null;
        for (var attempt = 0; attempt < Attempts && download.Status == PromiseStatus.Started; attempt++)
        {
            if (attempt > 0)
            {
                yield return coroutineService.WaitForSeconds(SecondsBetweenAttempts);
            }

            using var downloader = bookAssetResolver.DownloadTexture(download.Url);
            while (!downloader.IsDone && download.Status == PromiseStatus.Started)
            {
                yield return 0;
            }

            error = downloader.Error;
            if (download.Status == PromiseStatus.Started && string.IsNullOrEmpty(error))
            {
                download.Status = PromiseStatus.Done;
                _byUrl.Remove(download.Url);
                download.Promise.Resolve(downloader.Texture!); // It came without an error.
            }
        }

        _running--;
        if (download.Status == PromiseStatus.Started)
        {
            _byUrl.Remove(download.Url);
            download.Promise.Fail(new IOException($"Texture download error is {error}"));
        }

        if (!_isDisposed)
        {
            DownloadBatch();
        }
    }
}
