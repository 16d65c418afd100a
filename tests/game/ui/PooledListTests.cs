using Zerin.Engine;
using Zerin.UIComponents.PooledScrollRect.V1.Core;
using Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

namespace Kivo.Tests.Ui;

public sealed class PooledListTests
{
    [Theory]
    [InlineData(0, 0, "")]
    [InlineData(3, 0, "0 1 2")]
    [InlineData(500, 0, "0 1 2 3 4 5")]
    [InlineData(500, 250, "2 3 4 5 6 7")]
    [InlineData(500, 40000, "400 401 402 403 404 405")]
    public void A_long_list_has_only_as_many_items_as_are_seen(int length, float scrolled, string shown)
    {
        using var stage = Show(out var list);
        var content = list.ScrollRect.Content;
        list.UpdateModelProvider(new Numbers(length));
        stage.Step(2);
        content.At = new(0, scrolled + 300);
        stage.Step(2);
        content.At = new(0, scrolled);
        stage.Step(2);
        Assert.Equal(shown, string.Join(' ', content.Children.Select(static item => item.Name)));
    }

    [Fact]
    public void What_was_cleared_comes_back_only_when_it_is_asked_for()
    {
        using var stage = Show(out var list);
        var (made, gone) = (0, 0);
        list.ItemInstantiated += (_, _) => made++;
        list.ItemDestroyed += (_, _) => gone++;
        list.ModelProvider = new Numbers(500);
        list.Clear();
        list.Refresh();
        list.ScrollRect.Content.At = new(0, 250);
        stage.Step(2);
        Assert.Equal((6, 6, 0), (made, gone, list.ScrollRect.Content.ChildCount));

        list.RecreateItems();
        Assert.Equal(["0", "1", "2", "3", "4", "5"], list.ScrollRect.Content.Children.Select(static item => item.Name));
        ((UiNode)list.Node).Size = new(400, 300);
        stage.Step(2);
        Assert.Equal(4, list.ScrollRect.Content.ChildCount);

        list.ItemDestroyed += (_, _) => list.Clear();
        list.UpdateModelProvider(new Numbers(1));
        stage.Step();
        Assert.Equal(0, list.ScrollRect.Content.ChildCount);
    }

    [Fact]
    public void A_host_gives_any_scroll_view_a_list_that_makes_no_item_but_those_it_shows()
    {
        var (host, content) = (new BookPlayer.Scripts.AppContext(), new UiNode("Content"));
        var view = new UiNode("List", new ScrollView { Content = content }) { Size = new(400, 500), Children = { content } };
        using var stage = new SampleStage(() => [new Node("Host", host), new UiNode("Screen", new Canvas()) { Children = { view } }]);
        var born = 0;
        var list = host.Container!.Resolve<IPooledScrollRect>(view);
        stage.Step();
        view.Size = new(400, 450); // Before it is told what its items are.
        stage.Step(2);
        list.ItemBlueprint = new("Item", () => new UiNode("Item", new Birth { Tell = () => born++ }) { Size = new(90, 90) });
        (list.ItemSpacing, list.ItemMutator, list.ModelProvider) = (10, new Numbers(0), new Numbers(500));
        stage.Step(2);
        Assert.Equal((6, 6), (born, content.ChildCount));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_box_tells_what_changes_around_it()
    {
        var (adapter, group) = (new UIBehaviourEventAdapter(), new CanvasGroup());
        var box = new UiNode("Box", adapter);
        var (table, shelf) = (new UiNode("Table", new Canvas(), group) { Children = { box } }, new UiNode("Shelf", new Canvas()));
        var heard = new List<string>();
        adapter.BeforeTransformParentChanged += (_, _) => heard.Add($"leaves {box.Parent?.Name}");
        adapter.TransformParentChanged += (_, _) => heard.Add($"comes to {box.Parent?.Name}");
        adapter.CanvasGroupChanged += (_, _) => heard.Add("group");
        adapter.CanvasHierarchyChanged += (_, _) => heard.Add("canvas");
        adapter.RectTransformDimensionsChange += (_, _) => heard.Add("size");
        using var stage = new SampleStage(() => [table, shelf]);
        stage.Step(2);
        Assert.Empty(heard);

        box.Size = new(10, 10);
        stage.Step();
        group.Alpha = 0.5f;
        stage.Step();
        box.SetParent(shelf);
        stage.Step();
        Assert.Equal(["size", "group", "leaves Table", "comes to Shelf", "group", "canvas"], heard);
    }

    private static SampleStage Show(out PooledScrollRect list)
    {
        var content = new UiNode("Content");
        var scroll = new ScrollView { Content = content };
        var made = new PooledScrollRect { ItemBlueprint = new("Item", static () => new UiNode()), ItemSize = 90, ItemSpacing = 10, ItemMutator = new Numbers(0) };
        list = made;
        return new SampleStage(() => [new UiNode("Screen", new Canvas()) { Children = { new UiNode("List", scroll, made) { Size = new(400, 500), Children = { content } } } }]);
    }

    private sealed class Birth : Component
    {
        public required Action Tell { get; init; }

        protected override void OnCreate() => Tell();
    }

    private sealed record Numbers(int NumItems) : IPooledScrollRectDataModelProvider, IPooledScrollRectItemMutator
    {
        public bool MutateItem(Node item, int index)
        {
            item.Name = $"{index}";
            return true;
        }
    }
}
