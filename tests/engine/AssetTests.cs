/*
 * Loads assets through the static Assets class and checks timing, failures, references, catalogs
 * and pictures. The files are written to folders in memory, which Start hands to the game. Handles
 * become done only while the game steps, so a test runs it until IsDone before it looks at a
 * result. Releasing handles and then stepping or quitting shows what is still held.
 */
namespace Zerin.Engine.Tests;

public sealed class AssetTests
{
    /// <summary>
    /// Only "story" can load: "gone" names a file that is not written, and "out" leads above the
    /// folder.
    /// </summary>
    private const string Catalog = """{"assets": {"story": {"file": "texts/story.txt"}, "gone": {"file": "gone.txt"}, "out": {"file": "../secret.txt"}}}""";

    private readonly Folders _folders = Folders.InMemory();

    public AssetTests()
    {
        _folders.Shipped.WriteText("catalog.json", Catalog);
        _folders.Shipped.WriteText("texts/story.txt", "Once upon a time");
    }

    [Fact]
    public void An_asset_at_hand_still_comes_in_a_later_step()
    {
        using var game = Start();
        var first = Assets.Load<TextAsset>("story");
        game.RunUntil(() => first.IsDone);
        // The text is loaded already, yet the new handle is not done before the next step, and
        // then shares the same object.
        var second = Assets.Load<TextAsset>("story");
        Assert.False(second.IsDone);
        game.Step();
        Assert.Equal("Once upon a time", second.Result?.Text);
        Assert.Same(first.Result, second.Result);
        first.Release();
        second.Release();
        Assert.True(game.Quit().IsClean);
    }

    /// <summary>
    /// The cases are a file of the wrong kind, a missing file, a path that leaves the folder and an
    /// address in no catalog.
    /// </summary>
    [Theory]
    [InlineData("story", typeof(AudioClip))]
    [InlineData("gone", typeof(TextAsset))]
    [InlineData("out", typeof(TextAsset))]
    [InlineData("unknown", typeof(TextAsset))]
    public void A_failed_load_is_logged_and_gives_an_empty_handle(string address, Type kind)
    {
        using var game = Start();
        // A type argument must be known when compiling, so the kind is turned into a call by hand.
        if (kind == typeof(AudioClip))
        {
            Fail(Assets.Load<AudioClip>(address));
        }
        else
        {
            Fail(Assets.Load<TextAsset>(address));
        }

        game.Step();
        Assert.Contains($"'{address}'", Assert.Single(game.Errors).Text);
        // A failed load holds nothing, so it needs no Release.
        Assert.Empty(Assets.Unreleased);

        void Fail<T>(AssetHandle<T> handle) where T : class
        {
            game.RunUntil(() => handle.IsDone);
            Assert.False(handle.IsValid);
            Assert.Null(handle.Result);
        }
    }

    [Fact]
    public void Two_copies_of_a_handle_are_one_reference_and_the_report_names_what_was_kept()
    {
        using var game = Start();
        var mine = Assets.Load<TextAsset>("story");
        var yours = Assets.Load<TextAsset>("story");
        // The copy stands for the same reference, so releasing both gives back one, and the
        // reference of "yours" keeps the text loaded.
        var copy = mine;
        game.RunUntil(() => yours.IsDone);
        mine.Release();
        copy.Release();
        game.Run(5);
        Assert.False(copy.IsValid);
        Assert.NotNull(yours.Result);
        Assert.Equal(["story"], game.Quit().UnreleasedAssets);
    }

    [Fact]
    public void A_catalog_from_a_server_hides_older_addresses_until_it_is_removed()
    {
        using var game = Start();
        // The file is sought beside the catalog, without the catalog's query and with its space
        // written as %20.
        game.Network.Answer("/art/catalog.json", """{"assets": {"story": {"file": "a story.txt"}}}""");
        game.Network.Answer("/art/a%20story.txt", "New");
        var loading = Assets.LoadCatalog("http://cdn/art/catalog.json?v=2", CancellationToken.None);
        game.RunUntil(() => loading.IsCompleted);
        var catalog = loading.Result!;
        Assets.Add(catalog);
        // The address is looked up at the call, so this load still gets the server's file although
        // the catalog is removed before it is done. The next call finds the shipped one again.
        var story = Assets.Load<TextAsset>("story");
        Assets.Remove(catalog);
        var old = Assets.Load<TextAsset>("story");
        game.RunUntil(() => story.IsDone && old.IsDone);
        Assert.Equal("New", story.Result?.Text);
        Assert.Equal("Once upon a time", old.Result?.Text);
    }

    [Fact]
    public void One_picture_loads_as_sprite_and_as_texture_and_outlives_its_catalog()
    {
        _folders.Shipped.Write("art/dot.png", RedDot());
        _folders.Shipped.WriteText("art/dot.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"><rect width="40" height="20" fill="#f00"/></svg>""");
        _folders.Shipped.WriteText("art/catalog.json", """
            {"assets": {"dot": {"file": "dot.png", "pivot": [0, 1], "pixelsPerUnit": 10}, "drawn": {"file": "dot.svg"}}}
            """);
        using var game = Start();
        var loading = Assets.LoadCatalog("art/catalog.json", CancellationToken.None);
        game.RunUntil(() => loading.IsCompleted);
        Assets.Add(loading.Result!);
        var (sprite, texture, drawn) = (Assets.Load<Sprite>("dot"), Assets.Load<Texture>("dot"), Assets.Load<Sprite>("drawn"));
        Assets.Remove(loading.Result!);
        game.RunUntil(() => sprite.IsDone && texture.IsDone && drawn.IsDone);
        // The sprite still needs the same picture, so giving back the texture handle must not free
        // it.
        texture.Release();
        game.Run(5);

        Assert.True(sprite.Result!.Texture!.IsAlive);
        // Two pixels at 10 per unit make 0.2 units. The pivot [0, 1] is the upper left corner, so
        // the picture reaches from 0 to the right and from -0.2 up to 0.
        Assert.Equal(new Rect(0, -0.2f, 0.2f, 0.2f), sprite.Result.Bounds);
        Assert.Equal(new(40, 20), drawn.Result!.Size);
        // An SVG file stays a drawing with a size but no texture.
        Assert.Null(drawn.Result.Texture);

        var shown = sprite.Result.Texture;
        sprite.Release();
        game.Run(5);
        Assert.False(shown.IsAlive);
    }

    [Fact]
    public void Broken_files_fail_and_harm_nobody()
    {
        // The first 40 bytes of a PNG begin properly and then break off, and are no sound or font
        // either.
        var half = RedDot()[..40];
        _folders.Shipped.Write("texts/story.txt", half);
        using var game = Start();
        var loads = (Assets.Load<Sprite>("story"), Assets.Load<AudioClip>("story"), Assets.Load<Font>("story"));
        game.RunUntil(() => loads is { Item1.IsDone: true, Item2.IsDone: true, Item3.IsDone: true });
        Assert.Equal((null, null, null), (loads.Item1.Result, loads.Item2.Result, loads.Item3.Result));
    }

    /// <summary>
    /// The query is cut off before the last slash is sought, as it may hold one itself. Web
    /// addresses get their spaces escaped, while paths keep "#" and spaces and have backslashes
    /// turned round.
    /// </summary>
    [Theory]
    [InlineData("https://cdn/a/catalog.json?v=1/2", "b/c d.svg", "https://cdn/a/b/c%20d.svg")]
    [InlineData("/data/a#1/catalog.json", "b/c d.svg", "/data/a#1/b/c d.svg")]
    [InlineData(@"C:\data\catalog.json", "c.svg", "C:/data/c.svg")]
    [InlineData("catalog.json", "c.svg", "c.svg")]
    public void Files_lie_beside_their_catalog(string catalog, string file, string place) =>
        Assert.Equal(place, AssetFile.Beside(catalog, file));

    private static byte[] RedDot()
    {
        using var dot = Texture.Blank(2, 2);
        // Four pixels of red, green, blue and alpha.
        dot.WritePixels([255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255]);
        return dot.EncodePng();
    }

    private GameDriver Start() => new(devices => devices with { Folders = _folders });
}
