using System.Numerics;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

public sealed class CarouselTests
{
    [Theory]
    [InlineData(3, 0, -60, 0.3, 1)]
    [InlineData(3, 0, -40, 0.3, 0)]
    [InlineData(3, 0, -60, 0.6, 0)]
    [InlineData(3, 0, -700, 0.6, 1)]
    [InlineData(3, 0, -700, 0.3, 1)]
    [InlineData(3, 2, 700, 0.3, 1)]
    [InlineData(3, 0, 700, 0.3, 0)]
    [InlineData(3, 2, -700, 0.3, 2)]
    [InlineData(3, 2, 60, 0.3, 1)]
    [InlineData(1, 0, -60, 0.3, 0)]
    public void A_swipe_turns_the_page(int pages, int from, float way, double seconds, int to)
    {
        var dots = new PageDots("Dots", pages);
        using var game = Open(pages, dots);
        var snap = game.Find<HorizontalScrollSnap>();
        for (var page = 0; page < from; page++)
        {
            snap.SlideNext();
        }

        game.Run(2);
        Swipe(game, way, seconds);
        game.Run(2);

        Assert.Equal(to, snap.Page);
        Assert.Equal(to, dots.Children.ToList().FindIndex(static dot => dot.Need<Toggle>().IsOn));
        Assert.Equal(960, GameDriver.PlaceOf(game.Find($"Page {to}")).X, pages > 1 ? 1f : 200);
    }

    [Theory]
    [InlineData(0, -1, 1)]
    [InlineData(1, 0, 1)]
    [InlineData(0, 1, 0)]
    public void A_turn_of_the_wheel_turns_a_whole_page(float x, float y, int to)
    {
        var dots = new PageDots("Dots", 3);
        using var game = Open(3, dots);
        game.Move(new Vector2(960, 540));
        game.TurnWheel(new(x, y));
        game.Run(2);

        Assert.Equal(to, game.Find<HorizontalScrollSnap>().Page);
        Assert.Equal(960, GameDriver.PlaceOf(game.Find($"Page {to}")).X, 1f);
    }

    [Fact]
    public void The_dot_moves_once_when_a_page_turns()
    {
        var dots = new PageDots("Dots", 3);
        using var game = Open(3, dots);
        var changes = 0;
        dots.Children[1].Need<Toggle>().Changed += _ => changes++;
        game.Find<HorizontalScrollSnap>().SlideNext();
        game.Run(2);

        Assert.Equal(1, changes);
    }

    private static SampleStage Open(int pages, PageDots dots)
    {
        var game = new SampleStage(() => [new UiNode("Screen", new Canvas()) { Children = { Carousel(pages, dots), dots } }]);
        var ready = game.Find<HorizontalScrollSnap>().Initialize(game.Find<Grid>(), random: false, overrideConfig: false);
        game.RunUntil(() => ready.IsCompletedSuccessfully);
        return game;
    }

    private static UiNode Carousel(int pages, Node dots)
    {
        var content = new UiNode("Content", new Grid { CellSize = new(1000, 600), FitsWidth = true }) { Anchors = Anchors.LeftEdge, Pivot = new(0, 0.5f) };
        for (var page = 0; page < pages; page++)
        {
            content.Children.Add(new UiNode($"Page {page}", new Plate()));
        }

        var scroll = new ScrollView { Content = content, Horizontal = true, Vertical = false };
        return new UiNode("Carousel", scroll, new HorizontalScrollSnap { ScrollRect = scroll, Pagination = dots })
        {
            Size = new(1400, 600),
            Children = { content },
        };
    }

    private static void Swipe(GameDriver game, float way, double seconds)
    {
        const int Steps = 10;
        var start = new Vector2(960, 540);
        game.Press(start);
        for (var i = 1; i <= Steps; i++)
        {
            game.Run(seconds / Steps);
            game.Move(start + new Vector2(way * i / Steps, 0));
        }

        game.Release(start + new Vector2(way, 0));
    }
}
