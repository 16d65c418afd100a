/*
 * Checks shared helpers: aspect ratios, grid columns, joined addresses, downloads, the object pool
 * and dragging. The first three compare static helpers with tables of values, while the downloads
 * and the dragging need the driver to run or step before there is a result.
 */
using System.Numerics;
using App.Core.Utilities;
using App.Utilities;
using Zerin.Engine;
using static App.Utilities.GuiUtilities;

namespace Kivo.Tests.Core;

public sealed class SharedToolsTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The ratios needn't be exact: 2340 / 1080 is 2.17 and 1366 / 768 is 1.779. An upright screen,
    /// 0.56, is unknown.
    /// </summary>
    [Theory]
    [InlineData(2048, 1536, AspectRatio.ASPECT_4x3)]
    [InlineData(2340, 1080, AspectRatio.ASPECT_21x9)]
    [InlineData(1920, 1200, AspectRatio.ASPECT_16x10)]
    [InlineData(1366, 768, AspectRatio.ASPECT_16x9)]
    [InlineData(1080, 1920, AspectRatio.UNKNOWN)]
    public void Screens_are_told_apart_by_their_shape(float width, float height, AspectRatio expected) =>
        Assert.Equal(expected, GetAspect(width / height));

    /// <summary>
    /// The expected numbers fit a column of cell plus gap, here 120: a width of 500 less its
    /// padding holds four, 480 only three. Too little room or a cell of zero still gives one.
    /// </summary>
    [Theory]
    [InlineData(500, 100, 20, 4)]
    [InlineData(480, 100, 20, 3)]
    [InlineData(90, 100, 20, 1)]
    [InlineData(500, 0, 0, 1)]
    public void A_grid_counts_the_columns_that_fit(float width, float cell, float spacing, int columns)
    {
        var grid = new Grid { CellSize = new(cell, cell), Spacing = new(spacing, 0), Padding = new(10, 0, 10, 0) };
        new UiNode("Canvas", new Canvas()) { Children = { new UiNode("Grid", grid) { Size = new(width, 300) } } }.SetParent(null);

        Assert.Equal(columns, GetColumnsInGridLayout(grid));
    }

    /// <summary>
    /// Slashes and backslashes where the parts meet become one slash, but an empty part leaves the
    /// other as it is.
    /// </summary>
    [Theory]
    [InlineData("https://a.b/", "/c", "https://a.b/c")]
    [InlineData("root\\", "\\c", "root/c")]
    [InlineData("", "/c", "/c")]
    [InlineData("https://a.b/", "", "https://a.b/")]
    public void Addresses_are_joined_with_one_slash(string root, string path, string expected) =>
        Assert.Equal(expected, ApiUrl.UrlCombine(root, path));

    [Fact]
    public void What_cant_be_downloaded_is_nothing_and_a_picture_is_asked_for_twice()
    {
        _game.Network.Refuse("gone");
        _game.Network.Answer("half", [137, 80, 78, 71]);
        var pictures = Task.WhenAll(
            DownloadUtilities.DownloadTexture2d("http://cdn/gone.png", retry: true), DownloadUtilities.DownloadTexture2d("http://cdn/half.png", retry: true));
        var sound = DownloadUtilities.DownloadAudioClip("http://cdn/half.ogg", AudioType.OggVorbis);

        _game.RunUntil(() => pictures.IsCompleted && sound.IsCompleted);

        Assert.Equal([null, null], pictures.Result);
        Assert.Null(sound.Result);
        Assert.Equal(["gone.png", "gone.png", "half.ogg", "half.png"], _game.Network.Sent.Select(static sent => sent.Url[11..]).Order());
    }

    [Fact]
    public void The_pool_gives_the_last_object_back_first_and_never_the_same_one_twice()
    {
        var template = new NodeTemplate("tile", static () => new Node());
        var pool = new GameObjectPoolService();
        var tiles = Enumerable.Range(0, 3).Select(_ => pool.Spawn(template, default)).ToArray();
        pool.Despawn(tiles[0]);
        pool.Despawn(tiles[1]);
        // Giving a tile back twice must not put it into the pool twice.
        pool.Despawn(tiles[1]);

        Assert.Same(tiles[1], pool.Spawn(template, default));
        Assert.Same(tiles[0], pool.Spawn(template, default));
        // The pool is empty now and tiles[2] is still out, so a new node is made.
        Assert.DoesNotContain(pool.Spawn(template, default), tiles);
    }

    [Fact]
    public void A_dragged_thing_follows_the_finger_stays_in_view_and_lets_go_even_after_a_rest()
    {
        var renderer = new SpriteRenderer { Sprite = Sprite.Draw(200, 200, static _ => { }) };
        var draggable = new Draggable { Renderer = renderer, IsDraggable = true };
        var chip = new Node("chip", renderer, new BoxCollider { Size = new(2, 2) }, draggable);
        new Node("camera", new Camera()).SetParent(null);
        chip.SetParent(null);
        var ends = 0;
        draggable.OnEndDrag += () => ends++;
        _game.Step();

        _game.Press(chip);
        _game.Move(new Vector2(1920, 540));
        // The finger goes to the edge, but the chip stops with its centre at 8.6, so that its 2
        // wide box ends at 9.6.
        Assert.Equal(8.6f, chip.Position.X, 0.001f);

        // Dragging is switched off under the finger. The drag must still end once, and switching
        // it on during another press must not take it up again.
        draggable.IsDraggable = false;
        _game.Release(new(960, 540));
        _game.Press(new Vector2(100, 100));
        draggable.IsDraggable = true;
        _game.Step();

        Assert.Equal((8.6f, 1), (chip.Position.X, ends));
    }
}
