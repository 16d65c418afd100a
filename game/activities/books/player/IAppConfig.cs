namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Names of the layers on which the parts of a book stand.</summary>
public interface IAppConfig
{
    string UILayerName { get; }

    string BookLayerName { get; }

    string BookModelLayerName { get; }
}
