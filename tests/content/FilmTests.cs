using Zerin.Engine;

namespace ContentPack.Tests;

[Collection(PackTests.Name)]
public sealed class FilmTests(MadePack pack)
{
    [Theory]
    [InlineData("shipped/logo/logo.film", 1, 1)]
    [InlineData("content/videos/welcome.film", 8, 20)]
    [InlineData("content/videos/parents.film", 10, 30)]
    [InlineData("content/videos/parents-vi.film", 10, 30)]
    public async Task What_a_family_sees_first_plays_to_its_end_with_all_its_figures(string film, double shortest, double longest)
    {
        using var game = new GameDriver(devices => devices with { Folders = Folders.InMemory() with { Shipped = new DiskFolder(pack.PathOf("shipped")) } });
        var catalog = Assets.LoadCatalog("catalog.json", CancellationToken.None);
        game.RunUntil(() => catalog.IsCompleted, what: "the catalog of figures");
        Assets.Add((await catalog)!); // The pack has one.
        var (player, events) = (new VideoPlayer { Url = pack.PathOf(film) }, new List<string>());
        player.EndReached += () => events.Add("end");
        player.Failed += events.Add;
        Scene.Register("Cinema", () => [new Node("Camera", new Camera()), new UiNode("Canvas", new Canvas()) { Children = { new UiNode("Screen", new Image(), player) { Anchors = Anchors.Fill } } }]);
        Scene.Load("Cinema");
        game.Step(2);

        player.Play();
        game.RunUntil(() => events.Count > 0, maxSeconds: 1000, what: "the end of the film");

        Assert.Equal(["end"], events);
        Assert.InRange(player.Length, shortest, longest);
        Assert.Empty(game.Errors);
    }
}
