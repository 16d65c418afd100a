/*
 * Checks how long downloaded catalogs stay and whether loaded assets are given back, with a
 * network that answers from memory. The constructor registers two catalogs: the one of an
 * activity, which comes and goes with its visits, and the main one, which stays until a restart.
 * Follow turns the signs of a visit string into calls of the catalog service and collects the
 * started downloads in a list, so that a later sign can wait for them. The other tests load
 * pictures and words by address, end their owners early or late, and then look for leftovers in
 * Assets.Unreleased.
 */
using App.CoreServices.KivoAddressables;
using App.Services.Content;
using App.WordAssets.Scripts;
using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Services;

public sealed class CatalogTests : IDisposable
{
    /// <summary>
    /// The placeholders have to be filled before the request goes out: the answers are registered
    /// under 1.2 and Desktop.
    /// </summary>
    private const string ActivityPath = "/content/shared/zoo/{{version}}/{{platform}}/catalog.json";
    private const string MainPath = "/content/en-US/RemoteBundles/kivo-engine-content/{{version}}/{{platform}}/catalog.json";

    private readonly ServiceFixture _game = new();
    private readonly List<Task> _downloads = [];
    private readonly AddressablePathResolutionService _catalogs;

    public CatalogTests()
    {
        _catalogs = new AddressablePathResolutionService(_game.Bootstrap.GetCatalogResources(), "Desktop");
        _game.Network.Answer("/zoo/1.2/Desktop/catalog.json", """{"assets":{"zoo_sign":{"file":"sign.txt"},"zoo_words":{"file":"words.json"}}}""");
        _game.Network.Answer("/zoo/1.2/Desktop/sign.txt", "Do not feed the lion.");
        _game.Network.Answer("/zoo/1.2/Desktop/words.json", """{"lion":"lion_asleep"}""");
        _game.Network.Answer("/kivo-engine-content/1.2/Desktop/catalog.json", """{"assets":{"home_sign":{"file":"sign.txt"}}}""");
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("master", "content/xx-yy/RemoteBundles/kivo-engine-content", "content/shared/RemoteBundles/kivo-engine-content")]
    [InlineData("b1", "qat/content/xx-yy/RemoteBundles/kivo-engine-content/b1", "qat/content/shared/RemoteBundles/kivo-engine-content/b1")]
    public void Branches_for_testers_lie_in_a_folder_of_their_own(string branch, string localePath, string sharedPath)
    {
        var resource = new CatalogResource("kivo-engine-content", "https://", "cdn.example", branch, "9.9", "xx-yy");
        // The object is dropped because its constructor is what counts: it brings in the platform
        // that the static url below must contain.
        _ = new AddressablePathResolutionService(new CatalogData(resource), "Android");

        Assert.Equal(localePath, resource.ResolveLocalePath());
        Assert.Equal(sharedPath, resource.ResolveSharedPath());
        // For b1 the branch stands twice, as the folder qat in front and as b1 behind; master adds
        // neither. Version and platform follow after that.
        Assert.Equal($"https://cdn.example/{localePath}/9.9/Android/catalog.json", AddressableUrl.Url);
    }

    /// <summary>"+" enters an activity, "-" leaves one, "." waits for the download.</summary>
    [Theory]
    [InlineData("+.", true)]
    [InlineData("+.-", false)]
    [InlineData("+.+.-", true)]
    [InlineData("+.+.--", false)]
    [InlineData("++.-", true)]
    [InlineData("++.--", false)]
    [InlineData("+-.", false)]
    [InlineData("+-+.", true)]
    [InlineData("+.---+.", true)]
    public void A_catalog_is_there_as_long_as_an_activity_uses_it(string visits, bool isThere)
    {
        // Entries are counted: "+.+.-" leaves one user, so the catalog stays. In "+-." the
        // activity has gone before its download ends, and the catalog must not appear afterwards.
        // In "+.---+." the surplus leaves must not count below zero, or the last entry would not
        // bring it back.
        foreach (var visit in visits)
        {
            Follow(visit, ActivityPath);
        }

        Assert.Equal(isThere, Assets.Exists("zoo_sign"));
    }

    [Fact]
    public void No_activity_takes_the_main_catalog_away()
    {
        _catalogs.DownloadCatalogs();
        _game.RunUntil(() => _catalogs.DownloadedAllCatalogs);

        // One entry and three leaves, two more than an activity could owe.
        foreach (var visit in "+.---")
        {
            Follow(visit, MainPath);
        }

        Assert.True(Assets.Exists("home_sign"));
    }

    /// <summary>When the game restarts: before the downloads have ended, or after.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_restart_takes_every_catalog_away(bool haveEnded)
    {
        _catalogs.DownloadCatalogs();
        // Neither download is awaited here, so without the wait below both are still under way
        // when the restart comes.
        Follow('+', ActivityPath);
        if (haveEnded)
        {
            _game.RunUntil(static () => Assets.Exists("home_sign") && Assets.Exists("zoo_sign"));
        }

        // Stands for the restart; the context it is given is a fresh, empty one.
        _catalogs.OnReleaseBind(new Context());
        // Waits for the downloads even after the release, because a late arrival could register
        // its catalog again. Looking at once would miss that.
        _game.RunUntil(() => _catalogs.DownloadedAllCatalogs);
        Follow('.', ActivityPath);

        Assert.False(Assets.Exists("home_sign") || Assets.Exists("zoo_sign"));
    }

    [Fact]
    public void Fifty_activities_leave_nothing_behind()
    {
        for (var i = 0; i < 50; i++)
        {
            Follow('+', ActivityPath);
            Follow('.', ActivityPath);
            // Disposed at the end of each round, and so after the activity has been left: the text
            // is given back when its catalog is no longer in use.
            using var signs = new AddressableMemory<TextAsset>(1);
            Assert.Equal("Do not feed the lion.", _game.Await(signs.GetAssetByAddress("zoo_sign"))?.Text);
            // A store made with 1 hands the asset out once; the second request for the same
            // address gets null.
            Assert.Null(_game.Await(signs.GetAssetByAddress("zoo_sign")));
            Follow('-', ActivityPath);
        }

        Assert.Empty(Assets.Unreleased);
        Assert.False(Assets.Exists("zoo_sign"));
    }

    [Fact]
    public void A_word_without_a_table_stands_for_its_own_picture()
    {
        // No table is loaded yet, so the word itself comes back.
        Assert.Equal("lion", AddressableMapping.GetAddressFromConfig("zoo_words", "lion"));
        Follow('+', ActivityPath);
        Follow('.', ActivityPath);

        _game.Await(AddressableMapping.LoadConfig("zoo_words"));

        Assert.Equal("lion_asleep", AddressableMapping.GetAddressFromConfig("zoo_words", "lion"));
        // The table is there now but has no entry for pear, so the word again stands for itself.
        Assert.Equal("pear", AddressableMapping.GetAddressFromConfig("zoo_words", "pear"));
        // The words were read from an asset, which must be released once the table has been taken
        // from it.
        Assert.Empty(Assets.Unreleased);
    }

    /// <summary>When the scene is left: before the load has ended, or after.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void What_loads_itself_is_given_back_with_its_scene(int steps)
    {
        Assets.Register("bird", new NodeTemplate("Bird", static () => new Node()));
        Assets.Register("bird_picture", Sprite.Draw(4, 4, static _ => { }));
        // The empty and the missing address must not keep "bird" from loading, so one child is
        // expected, not three and not none.
        var loader = new AddressableChildLoader { ChildGameObjectsToLoad = ["", "missing", "bird"] };
        var tree = new Node("Tree", loader, new SpriteRenderer(), new SpriteRendererAddressable { Address = "bird_picture" });
        var word = new WordAsset("bird_picture", "missing", "");
        var store = new AddressableMemory<Sprite>(1);
        tree.SetParent(null);
        _game.Step();
        loader.InstantiateChildren();
        // Kept without waiting, so that with 0 steps the tree, the word and the store are all
        // ended while their loads still run.
        var load = Task.WhenAll(word.Load(), store.GetAssetByAddress("bird_picture"));
        _game.Step(steps);

        Assert.Equal(steps > 0 ? 1 : 0, tree.Children.Count);
        // A word can be loaded and failed at once: "missing" sets LoadFailed, while the picture
        // itself has succeeded.
        Assert.Equal(steps > 0, word is { IsLoaded: true, LoadFailed: true, Sprite.Succeeded: true });
        tree.Destroy();
        word.Unload();
        store.Dispose();
        // The loads must come to an end without throwing although their owners are gone.
        _game.Await(load);
        // The tree's own loads aren't part of that task, so some steps give them time to arrive
        // and be released.
        _game.Step(10);

        Assert.Empty(Assets.Unreleased);
        Assert.False(word.IsLoaded);
    }

    [Fact]
    public void Assets_that_come_after_their_game_has_ended_are_given_back()
    {
        Assets.Register("bird_picture", Sprite.Draw(4, 4, static _ => { }));
        var assets = new LoadedAssets();
        // The result keeps the order and length of the addresses, with null where nothing could be
        // loaded.
        var birds = _game.Await(assets.LoadAll<Sprite>(["bird_picture", "", "missing"], CancellationToken.None));
        Assert.Equal([true, false, false], birds.Select(static bird => bird is not null));
        Assert.Same(birds[0], assets.Get<Sprite>("bird_picture"));

        // Started with a token that can't be cancelled, so the cancellation seen below comes from
        // Release.
        var late = assets.Load<Sprite>("bird_picture", CancellationToken.None);
        assets.Release();
        _game.Step(10);
        Assert.True(late.IsCanceled);
        Assert.Empty(Assets.Unreleased);
    }

    [Fact]
    public void A_word_that_is_wanted_again_at_once_loads_once()
    {
        Assets.Register("bird_picture", Sprite.Draw(4, 4, static _ => { }));
        var word = new WordAsset("bird_picture", "", "");
        var first = word.Load();
        // Comes before any step of the game, while the first load is still under way.
        word.Unload();

        // The first task is awaited too: a load that was called off must still end, and not leave
        // its caller waiting.
        _game.Await(Task.WhenAll(first, word.Load(), word.Load()));

        Assert.True(word is { IsLoaded: true, LoadFailed: false, Sprite.Succeeded: true });
        // One Unload has to give everything back after three calls of Load, which works only if
        // they didn't each keep a hold on the picture.
        word.Unload();
        Assert.Empty(Assets.Unreleased);
    }

    /// <summary>
    /// The rows fit a cut at the first dot, then at the last slash: "folder/sub/apple.png" becomes
    /// "folder/sub/apple" and then "apple", while "dir.old/apple.png" is already down to "dir",
    /// with no slash left.
    /// </summary>
    [Theory]
    [InlineData("folder/sub/apple.png", "apple")]
    [InlineData("dir.old/apple.png", "dir")]
    [InlineData("folder/", "")]
    [InlineData("apple", "apple")]
    public void A_path_names_its_asset_up_to_the_first_dot(string path, string name) =>
        Assert.Equal(name, AddressableHelpers.GetAssetNameFromPath(path));

    /// <summary>
    /// Plays one sign of a visit string. An entry only starts its download and returns, so "+-"
    /// leaves during the download; a wait covers every download started so far in the test, and
    /// those that have ended cost nothing.
    /// </summary>
    private void Follow(char visit, string path)
    {
        switch (visit)
        {
            case '+':
                _downloads.Add(_catalogs.DownloadActivityCatalog(path));
                break;
            case '-':
                _catalogs.UnloadActivityCatalog(path);
                break;
            default:
                _game.Await(Task.WhenAll(_downloads));
                break;
        }
    }
}
