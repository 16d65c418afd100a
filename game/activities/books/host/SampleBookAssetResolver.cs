using App.Activities.Books.Host;
using App.Activities.Books.Hud;
using App.Activities.Books.Model;
using App.Activities.Books.Modes;
using App.Activities.Books.Pictures;
using App.Activities.Books.Touch;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Sample;

public sealed class SampleBookAssetResolver(PictureFiles files) : IBookAssetResolver
{
    private static readonly Dictionary<string, Func<Node>> Templates = new()
    {
        ["ECSBook_animated"] = BookModelTemplate.Build,
        ["InputManager"] = TouchTemplate.Build,
        ["ECSBookPlayerBackground"] = static () => new Node("ECSBookPlayerBackground", new TableTop { Size = Screen.Size }),
        ["ECSBookPlayerUI"] = HudTemplate.Build,
        ["ECSBookPlayerActionPageUI"] = MenuTemplate.Build,
    };

    public Node? GetAsset(string name) => Find(name)?.Instantiate();

    public Node? GetEndViewAsset(string name, Node parent) => Find(name)?.Instantiate(parent);

    public ITextureDownloader DownloadTexture(string url) => new SampleTextureDownloader(url, files);

    public void Collect(IEnumerable<string> urls) => files.Collect(urls);

    private static NodeTemplate? Find(string name) => Templates.TryGetValue(name, out var build) ? new NodeTemplate(name, build) : null;
}
