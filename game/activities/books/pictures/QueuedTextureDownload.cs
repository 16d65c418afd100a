using Zerin.Engine;
using Zerin.Promises.V1.Core;

namespace Zerin.BookPlayer.V3;

/// <param name="Page">Whose picture it is.</param>
public sealed record QueuedTextureDownload(string Url, string Page)
{
    public Promise<Texture> Promise { get; } = new($"The picture {Url}");

    public PromiseStatus Status { get; set; }
}
