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
        var content = new UiNode("Content");
        var scroll = new ScrollView { Content = content };
        var list = new PooledScrollRect { ScrollRect = scroll, ItemBlueprint = new("Item", static () => new UiNode()), ItemSize = 90, ItemSpacing = 10, ItemMutator = new Numbers(length) };
        using var stage = new SampleStage(() => [new UiNode("Screen", new Canvas()) { Children = { new UiNode("List", scroll, list) { Size = new(400, 500), Children = { content } } } }]);
        list.UpdateModelProvider(new Numbers(length));
        stage.Step(2);
        content.At = new(0, scrolled);
        stage.Step(2);
        Assert.Equal(shown, string.Join(' ', content.Children.Select(static item => int.Parse(item.Name)).Order()));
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
