using App.Shared.SkeletonAssets.Scripts;
using Zerin.Engine;

namespace Kivo.Tests.Services;

public sealed class SkeletonAssetTests : IDisposable
{
    private const string Bones = """{"bones":[{"name":"root"}],"slots":[{"name":"fur","bone":"root"}],"skins":{"default":{"fur":{"fur":{"region":"fur"}}}},"animations":{"idle":{"seconds":1}}}""";

    private readonly GameDriver _game = new();
    private readonly DefaultSkeletonAssetsPreloader _preloader = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_character_is_built_from_its_parts_and_gives_them_back()
    {
        Register("fox_skeleton", Bones);
        Register("fox_atlas", """{"pages":{"red":{"fur":[0,0,4,4]}}}""");
        Assets.Register("fox_red", Texture.Decode(Png)!);
        Assets.Register("fur", new Material());
        Assets.Register("fox_place", new NodeTemplate("Place", static () => new Node { LocalPosition = new(3, 2, 0), Scale = new(2, 2) }));
        var assets = new SkeletonAssetsObject
        {
            SkeletonHandle = Await(_preloader.DownloadTextAssetByAddress("fox_skeleton")),
            AtlasHandle = Await(_preloader.DownloadTextAssetByAddress("fox_atlas")),
            TextureHandles = [Await(_preloader.DownloadTexture2DByAddress("fox_red"))],
            MaterialHandle = Await(_preloader.DownloadMaterialByAddress("fur")),
            TransformHandle = Await(_preloader.DownloadTransformByAddress("fox_place")),
        };

        var fox = new DefaultSkeletonGenerator().CreateSkeletonObject(assets);
        _game.Step(2);

        Assert.Equal(["idle"], fox.AnimationNames);
        Assert.Equal((3, 2, 2), (fox.Node.Position.X, fox.Node.Position.Y, fox.Node.Scale.X));
        Assert.Null(_game.TryFind("Place(Clone)"));
        assets.Destroy();
        assets.Destroy();
        Assert.Empty(Assets.Unreleased);
    }

    [Fact]
    public void A_character_without_fur_says_so()
    {
        Register("fox_skeleton", Bones);
        Register("fox_atlas", "{}");
        var assets = new SkeletonAssetsObject
        {
            SkeletonHandle = Await(_preloader.DownloadTextAssetByAddress("fox_skeleton")),
            AtlasHandle = Await(_preloader.DownloadTextAssetByAddress("fox_atlas")),
        };

        var failure = Assert.Throws<InvalidOperationException>(() => new DefaultSkeletonGenerator().CreateSkeletonObject(assets));

        Assert.Contains("material", failure.Message, StringComparison.Ordinal);
    }

    private static byte[] Png => Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAQAAAAECAIAAAAmkwkpAAAAEElEQVR4nGP4z8AARwzEcQCukw/x0F8jngAAAABJRU5ErkJggg==");

    private static void Register(string address, string text) => Assets.Register(address, new TextAsset(address, text));

    private T Await<T>(Task<T> task)
    {
        _game.RunUntil(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }
}
