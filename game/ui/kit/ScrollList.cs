using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Entries below each other, of which some may be out of sight.</summary>
public sealed class ScrollList : UiNode
{
    private const float FadeHeight = 64;

    // Less would still show where a letter is cut. It reaches a little over the edge, which may lie within a pixel.
    private const float SolidHeight = 20;
    private const float Overlap = 4;

    // By then the veil is whole: the letters of a line begin that much below its edge.
    private const float EmptyEdge = 12;

    private const float ClicksASecond = 10;

    public ScrollList(string name, Vector2 size) : base(name)
    {
        Size = size;
        Column = new Column { Spacing = 20, Stretches = true, FitsHeight = true, Align = Anchors.Top };
        Content = new UiNode("Content", Column) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1) };
        Scroll = Add(new ScrollView { Content = Content });
        Add(new ArrowKeys { Scroll = Scroll });
        Children.Add(new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Fill, Children = { Content } });
    }

    /// <summary>The colour behind the list: what goes on beyond its edges fades into it, so that no line is cut in half.</summary>
    public Colour Ground
    {
        init
        {
            var (above, below) = (new CanvasGroup(), new CanvasGroup());
            var (upper, lower) = (Fade(SolidHeight, value, value.WithAlpha(0)), Fade(0, value.WithAlpha(0), value));
            Children.Add(new UiNode("Fade above", above, upper) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1), At = new(0, Overlap), Size = new(0, FadeHeight) });
            Children.Add(new UiNode("Fade below", below, lower) { Anchors = Anchors.BottomEdge, Pivot = new(0.5f, 0), At = new(0, -Overlap), Size = new(0, FadeHeight) });
            Add(new Edges { List = this, Above = above, Below = below });
        }
    }

    public ScrollView Scroll { get; }

    public Column Column { get; }

    /// <summary>Add the entries here. They are made as wide as the list.</summary>
    public UiNode Content { get; }

    private static Plate Fade(float from, Colour top, Colour bottom) =>
        new() { Radius = 0, Fill = Ink.Down(from, from + FadeHeight - SolidHeight, top, bottom), TakesPointer = false };

    private sealed class ArrowKeys : Component
    {
        public required ScrollView Scroll { get; init; }

        protected override void OnUpdate()
        {
            var way = (Keyboard.IsHeld(Key.Down) ? 1 : 0) - (Keyboard.IsHeld(Key.Up) ? 1 : 0);
            if (way != 0)
            {
                Scroll.Turn(new(0, way * ClicksASecond * Time.DeltaTime));
            }
        }
    }

    /// <summary>An end of the list that can be seen whole is not veiled.</summary>
    private sealed class Edges : Component
    {
        public required ScrollList List { get; init; }
        public required CanvasGroup Above { get; init; }
        public required CanvasGroup Below { get; init; }

        protected override void OnLateUpdate()
        {
            var above = List.Content.At.Y;
            var below = List.Content.BoxSize.Y - List.BoxSize.Y - above;
            (Above.Alpha, Below.Alpha) = (Math.Clamp(above / EmptyEdge, 0, 1), Math.Clamp(below / EmptyEdge, 0, 1));
        }
    }
}
