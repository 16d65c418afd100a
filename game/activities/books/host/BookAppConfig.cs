using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class BookAppConfig : IAppConfig
{
    public string UILayerName => "UI";

    public string BookLayerName => "Book";

    public string BookModelLayerName => "BookModel";
}
