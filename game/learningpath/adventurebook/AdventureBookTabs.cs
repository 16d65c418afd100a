/*
 * Fills a row with bookmarks and reports which one was chosen. Show creates them through Add,
 * which gives each an AdventureBookTabView and passes its event on as LevelSelected. Choosing a
 * bookmark does not mark it here: the owner calls Select for that. _levelViews holds the views
 * that Select still moves.
 */
using App.AdventureBook.Scripts.Core;
using App.AdventureBook.Scripts.UI;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.AdventureBook;

/// <summary>The bookmarks along the upper edge: one for each level that the child has reached, and the new activities.</summary>
public sealed class AdventureBookTabs() : UiNode("Tabs", new Row { Spacing = 16, Align = Anchors.BottomLeft })
{
    private const float Width = 236;
    // The visible part of a bookmark; the scene gives the whole row the same height of 112.
    private const float Height = 112;

    private readonly List<AdventureBookTabView> _levelViews = [];

    public event Action<int>? LevelSelected;

    /// <summary>Null while there are none.</summary>
    public AdventureBookTabView? NewActivities { get; private set; }

    // Adds to the row and clears nothing, so it is meant to be called once. With zero levels only
    // the new activities can appear.
    public void Show(int levels, bool haveNewActivities)
    {
        for (var level = 1; level <= levels; level++)
        {
            var text = new Text("Level", TypeSize.TicketsOnCard) { Words = $"{level}" };
            // The remainder keeps the index within the tints: with five of them, level 1 takes
            // index 1 and level 5 wraps round to index 0.
            Add(level, Palette.Tints[level % Palette.Tints.Count], new PictureBox("Book", "emoji_open-book"), text);
        }

        if (haveNewActivities)
        {
            NewActivities = Add(
                AdventureBookDataModel.UndoneLevel, Palette.Sun, new PictureBox("Gift", "emoji_wrapped-gift"),
                new Text("New", TypeSize.TicketsOnCard) { Key = "book_new" });
        }
    }

    /// <summary>Nothing new is left: its bookmark slides into the book, whatever is opened next.</summary>
    public void HideNewActivities()
    {
        if (NewActivities is { } tab)
        {
            // Leaves the list first: otherwise the next Select would start a slide back to the
            // resting height, against the one that hides the mark.
            _levelViews.Remove(tab);
            tab.AnimateIn();
        }
    }

    // The matching view rises and the others sink. A level without a bookmark leaves them all
    // down.
    public void Select(int level) => _levelViews.ForEach(view => view.SetSelected(view.Level == level));

    private AdventureBookTabView Add(int level, Colour colour, PictureBox picture, Text text)
    {
        var (plate, button) = (new Plate { Radius = Corner.Card, Fill = colour, Shadow = Shadow.Card }, new Button());
        // The mark is 112 + 60 = 172 high and starts 60 below its place, so that a hop shows more
        // of the same plate and no gap.
        var mark = new UiNode("Mark", plate, button)
        {
            Anchors = Anchors.Bottom,
            At = new(0, -AdventureBookTabView.InBook),
            Size = new(Width, Height + AdventureBookTabView.InBook),
        };
        picture.Size = new(60);
        text.Label.FitsWidth = true;
        text.Size = new(0, 64);
        // Yellow presents lie on a yellow mark.
        var disc = new UiNode("Disc", new Plate { Radius = Plate.Pill }) { Size = new(84), Children = { picture } };
        var sign = new UiNode("Sign", new Row { Spacing = 16, FitsWidth = true }) { Size = new(0, 84), Children = { disc, text } };
        // Measured by half of the visible 112, not of the full 172, since the rest is behind the
        // book.
        mark.Children.Add(sign.PlacedAt(Anchors.Top, new(0, -Height / 2)));
        var view = new AdventureBookTabView { Level = level, Button = button, Mark = mark, Plate = plate, Colour = colour };
        // The event is read when the click comes, so listeners may subscribe after Show.
        view.LevelSelected += chosen => LevelSelected?.Invoke(chosen);
        _levelViews.Add(view);
        Children.Add(new UiNode("Tab", view) { Size = new(Width, Height), Children = { mark } });
        return view;
    }
}
