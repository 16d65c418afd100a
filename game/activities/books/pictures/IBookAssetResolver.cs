using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Makes the parts of the scene that a book needs, and fetches its pictures.</summary>
public interface IBookAssetResolver
{
    /// <summary>Null where there is no such part.</summary>
    Node? GetAsset(string name);

    Node? GetEndViewAsset(string name, Node parent);

    ITextureDownloader DownloadTexture(string url);

    /// <summary>Has the files of pictures at hand that will be wanted later.</summary>
    void Collect(IEnumerable<string> urls);
}
