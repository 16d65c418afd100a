using App.Activities.Books.Stack.Promises;
using Zerin.AssetServices.V1.Core;
using Zerin.AssetServices.V1.Exceptions;
using Zerin.AssetServices.V1.Interfaces;
using Zerin.Engine;

namespace App.Activities.Books.Pictures;

/// <summary>
/// The files of a book's pictures, packed as they came. Those of a whole book take a megabyte, so any page can be shown at once.
/// </summary>
public sealed class PictureFiles(IRemoteAssetService assets) : IDisposable
{
    private readonly CancellationTokenSource _life = new();
    private readonly Dictionary<string, byte[]> _files = [];

    public async Task<Texture> Unpack(string url, CancellationToken ct)
    {
        var file = await Get(url, ct);
        return await Background.Run(() => Texture.Decode(file, isOnlyShown: true), ct) ?? throw new MissingAssetException(new Uri(url));
    }

    /// <summary>Fetches them one by one, so that what is needed now doesn't have to wait.</summary>
    public void Collect(IEnumerable<string> urls) => Loop.Forget(Collect([.. urls], _life.Token));

    public void Dispose()
    {
        _life.Cancel();
        _life.Dispose();
    }

    private async Task Collect(string[] urls, CancellationToken ct)
    {
        foreach (var url in urls)
        {
            try
            {
                await Get(url, ct);
            }
            catch (MissingAssetException)
            {
                // It is asked for again, and missed, when its page comes.
            }
        }
    }

    private async Task<byte[]> Get(string url, CancellationToken ct) =>
        _files.TryGetValue(url, out var file) ? file : _files[url] = await assets.RequestBytes(new RemoteAssetRequest(url)).Get(ct);
}
