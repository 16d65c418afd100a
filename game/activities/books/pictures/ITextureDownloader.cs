using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>One picture on its way.</summary>
public interface ITextureDownloader : IDisposable
{
    bool IsDone { get; }

    Texture? Texture { get; }

    /// <summary>Null after a success.</summary>
    string? Error { get; }
}
