/*
 * Shows one dot for each page and makes the chosen one wide and blue. The children themselves are
 * the count of pages, so nothing else may be added as a child. Setting Page switches on one
 * toggle, and each dot changes its look when its own toggle reports a change.
 */
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Shows which of some pages is open. The dots only tell: pages are turned by a swipe or the arrows.</summary>
public sealed class PageDots : UiNode
{
    private const float DotSize = 24;
    private const float ChosenWidth = 60;

    private readonly ToggleGroup _group = new();

    public PageDots(string name, int pages = 0) : base(name, new CanvasGroup { TakesPointer = false }, new Row { Spacing = 16, FitsWidth = true })
    {
        Add(_group);
        Size = new(0, DotSize);
        Pages = pages;
    }

    /// <summary>
    /// Adds or removes dots at the end only, so the earlier ones keep their state. Going from 5 to
    /// 3 destroys index 4, then 3.
    /// </summary>
    public int Pages
    {
        get => ChildCount;
        set
        {
            while (ChildCount < value)
            {
                Children.Add(new Dot(_group));
            }

            for (var i = ChildCount - 1; i >= value; i--)
            {
                Children[i].DestroyNow();
            }
        }
    }

    /// <summary>
    /// Counts from zero and has to be below Pages, so set Pages first.
    /// </summary>
    public int Page
    {
        set => Children[value].Need<Toggle>().IsOn = true;
    }

    private sealed class Dot : UiNode
    {
        private readonly Plate _plate = new() { Radius = Plate.Pill, Fill = Palette.Paper };

        public Dot(ToggleGroup group) : base("Dot")
        {
            Size = new(DotSize);
            Add(_plate);
            Add(new Toggle { Group = group }).Changed += ShowState;
        }

        private void ShowState(bool isOn)
        {
            _plate.Fill = isOn ? Palette.Sky : Palette.Paper;
            this.SizeTo(new(isOn ? ChosenWidth : DotSize, DotSize), 0.16f);
        }
    }
}
