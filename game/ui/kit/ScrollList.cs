using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Entries below each other, of which some may be out of sight.</summary>
public sealed class ScrollList : UiNode
{
    public ScrollList(string name, Vector2 size) : base(name)
    {
        Size = size;
        Column = new Column { Spacing = 20, Stretches = true, FitsHeight = true, Align = Anchors.Top };
        Content = new UiNode("Content", Column) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1) };
        Scroll = Add(new ScrollView { Content = Content });
        Children.Add(new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Fill, Children = { Content } });
    }

    public ScrollView Scroll { get; }

    public Column Column { get; }

    /// <summary>Add the entries here. They are made as wide as the list.</summary>
    public UiNode Content { get; }
}
