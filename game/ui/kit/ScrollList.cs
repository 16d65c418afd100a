using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Entries below each other, of which some may be out of sight.</summary>
public sealed class ScrollList : UiNode
{
    private const float FadeHeight = 48;

    public ScrollList(string name, Vector2 size) : base(name)
    {
        Size = size;
        Column = new Column { Spacing = 20, Stretches = true, FitsHeight = true, Align = Anchors.Top };
        Content = new UiNode("Content", Column) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1) };
        Scroll = Add(new ScrollView { Content = Content });
        Children.Add(new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Fill, Children = { Content } });
    }

    /// <summary>The colour behind the list: what goes on below its edge fades into it.</summary>
    public Colour Ground
    {
        init
        {
            Column.Padding = new(0, 0, 0, FadeHeight);
            var fade = new Plate { Radius = 0, Fill = Ink.Down(0, FadeHeight, value.WithAlpha(0), value), TakesPointer = false };
            Children.Add(new UiNode("Fade", fade) { Anchors = Anchors.BottomEdge, Size = new(0, FadeHeight) });
        }
    }

    public ScrollView Scroll { get; }

    public Column Column { get; }

    /// <summary>Add the entries here. They are made as wide as the list.</summary>
    public UiNode Content { get; }
}
