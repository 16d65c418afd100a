using App.Activities.Books.Stack.Promises;
using App.Activities.Books.Stack.Web;
using Zerin.AssetServices.V1.Exceptions;
using Zerin.AssetServices.V1.Interfaces;
using Zerin.Engine;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Core.Exceptions;
using Zerin.Promises.V1.Interfaces;
using Zerin.WebServices.Interfaces.V1.Exceptions;
using Zerin.WebServices.V1.Interfaces;
using HttpMethod = Zerin.WebServices.V1.Core.HttpMethod;

namespace Zerin.AssetServices.V1.Core;

/// <summary>Pictures and sounds are decoded beside the frame loop, so that no page stops in its turn.</summary>
public sealed class RemoteAssetService(IWebService webService, IWebRequestFactory webRequestFactory) : IRemoteAssetService
{
    public bool ShouldLog { get; set; }

    public IPromise<byte[]> RequestBytes(IRemoteAssetRequest request) => Fetch(request, "text", static (bytes, _) => Task.FromResult<byte[]?>(bytes));

    public IPromise<string> RequestText(IRemoteAssetRequest request) =>
        Fetch(request, "text", static (bytes, _) => Task.FromResult<string?>(System.Text.Encoding.UTF8.GetString(bytes)));

    public IPromise<Texture> RequestTexture(IRemoteAssetRequest request) =>
        Fetch(request, "texture", static (bytes, ct) => Background.Run(() => Texture.Decode(bytes), ct));

    public IPromise<AudioClip> RequestAudioClip(IRemoteAssetRequest request)
    {
        var name = Path.GetFileName(request.Uri.LocalPath);
        return Fetch(request, "sound", (bytes, ct) => Background.Run(() => AudioClip.Decode(name, bytes), ct));
    }

    public IPromise CacheBytes(IRemoteAssetRequest request, string cacheFilePath) => CacheBytes(request, cacheFilePath, null);

    public IPromise CacheBytes(IRemoteAssetRequest request, string cacheFilePath, Action<byte[]>? customHandler) =>
        PromiseTasks.Run($"CacheBytes: {request.Uri.AsSent()}", async ct =>
        {
            var response = await Get(request, ct);
            if (!response.Success || response.GetBytes() is not { } bytes)
            {
                throw new WebRequestFailedException($"{request.Uri.AsSent()} was answered with status {response.StatusCode}.");
            }

            if (Path.GetDirectoryName(cacheFilePath) is { Length: > 0 } folder)
            {
                Directory.CreateDirectory(folder);
            }

            if (customHandler is null)
            {
                await File.WriteAllBytesAsync(cacheFilePath, bytes, ct);
            }
            else
            {
                customHandler(bytes);
            }

            return true;
        });

    private Promise<T> Fetch<T>(IRemoteAssetRequest request, string kind, Func<byte[], CancellationToken, Task<T?>> decode) where T : class =>
        PromiseTasks.Run($"RemoteAssetService: {request.Uri.AsSent()}", async ct =>
        {
            try
            {
                var response = await Get(request, ct);
                return response.Success && await decode(response.GetBytes() ?? [], ct) is { } asset ? asset : throw new MissingAssetException(request.Uri);
            }
            catch (WebRequestException)
            {
                if (ShouldLog)
                {
                    Log.Error($"RemoteAssetService: Could not find {kind} at {request.Uri.AsSent()}");
                }

                throw new MissingAssetException(request.Uri);
            }
        });

    private async Task<IWebResponse> Get(IRemoteAssetRequest request, CancellationToken ct)
    {
        var answer = webService.Request(webRequestFactory.Create(request.Uri, HttpMethod.Get));
        using var stop = ct.Register(answer.RequestCancel);
        try
        {
            await answer.Wait(CancellationToken.None);
        }
        catch (PromiseCanceledException)
        {
            throw new OperationCanceledException(ct);
        }

        return answer.Value!; // It has resolved.
    }
}
