using Zerin.AssetServices.V1.Core;
using Zerin.AssetServices.V1.Interfaces;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Sample;

public sealed class SampleTextureDownloader : ITextureDownloader
{
    private readonly IPromise<Texture> _request;
    private bool _isTaken;

    public SampleTextureDownloader(string url, IRemoteAssetService assets) => _request = assets.RequestTexture(new RemoteAssetRequest(url));

    public bool IsDone => _request.State != Promises.V1.Core.PromiseState.Pending;

    /// <summary>Belongs to whoever takes it.</summary>
    public Texture? Texture
    {
        get
        {
            _isTaken = true;
            return _request.Value;
        }
    }

    public string? Error => _request.Error?.Message;

    public void Dispose()
    {
        _request.RequestCancel();
        if (!_isTaken)
        {
            _request.Then(static texture => texture.Dispose());
        }
    }
}
