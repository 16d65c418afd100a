using App.Activities.Books.Pictures;
using App.Activities.Books.Stack.Promises;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Sample;

public sealed class SampleTextureDownloader : ITextureDownloader
{
    private readonly IPromise<Texture> _request;
    private bool _isTaken;

    public SampleTextureDownloader(string url, PictureFiles files) => _request = PromiseTasks.Run(url, ct => files.Unpack(url, ct));

    public bool IsDone => _request.State != PromiseState.Pending;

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
