using App.Activities.Frame;
using App.AdventureBook.Scripts.Core;
using App.AdventureBook.Scripts.UI;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.AdventureBook;

/// <summary>
/// The activities of the open page, half of them on each side of the book and as large as there is room for.
/// </summary>
public sealed class AdventureBookPages : UiNode
{
    private const float Rim = 12;
    private const float StarSize = 50;
    private const float Gap = 12;
    private const float KindShare = 0.3f;

    // By the number of activities on a side.
    private static readonly float[] CardSizes = [0, 330, 270, 168, 168];

    // Keeps the child company where the second page would be empty.
    private readonly UiNode _hero = new("Hero", new CharacterFigure { Animation = "WavingHello", JumpsWhenTapped = true }) { Size = new(360, 396), Active = false };
    private readonly UiNode[] _sides = [Side("Left page", Anchors.Left), Side("Right page", Anchors.Right)];

    public AdventureBookPages(float width, float height) : base("Pages")
    {
        Size = new(width, height);
        foreach (var side in _sides)
        {
            side.Size = new(width / 2, height);
            Children.Add(side);
        }

        Children.Add(_hero.PlacedAt(Anchors.Right, new(-width / 4, 0)));
    }

    public event Action<AdventureBookActivity>? ActivitySelected;

    /// <summary>More than fit are left out.</summary>
    public void Show(IReadOnlyList<AdventureBookActivity> activities, string thumbnails, KindIcons kinds)
    {
        foreach (var old in _sides.SelectMany(static side => side.Children).ToArray())
        {
            old.DestroyNow();
        }

        var shown = activities.Take(AdventureBookApi.ActivitiesPerPage).ToList();
        var perSide = (shown.Count + 1) / 2;
        var cardSize = CardSizes[perSide];
        _hero.Active = shown.Count == 1;
        foreach (var side in _sides)
        {
            var grid = side.Need<Grid>();
            (grid.Columns, grid.CellSize) = (Math.Min(perSide, 2), new(cardSize + (2 * Gap), cardSize + StarSize + Gap));
        }

        foreach (var (i, activity) in shown.Index())
        {
            var entry = MakeEntry(cardSize);
            _sides[i / perSide].Children.Add(entry.Node);
            entry.OnButtonClick += chosen => ActivitySelected?.Invoke(chosen);
            entry.Node.PopIn(i * Motion.BetweenPopIns);
            Loop.Forget(entry.UpdateContent(activity, thumbnails));
            Loop.Forget(entry.Kind.Show(activity.Node.ActivityType, kinds));
        }
    }

    private static UiNode Side(string name, Anchors anchors) => new(name, new Grid { Spacing = new(2 * Gap, Gap) }) { Anchors = anchors };

    private static AdventureBookEntry MakeEntry(float cardSize)
    {
        var (icon, stars) = (new Image { TakesPointer = false, CornerRadius = Corner.Tile - Rim }, new StarRow("Stars", starSize: StarSize));
        var card = new CardButton("Card", new(cardSize)) { Anchors = Anchors.Top };
        card.Face.Children.Add(new UiNode("Picture", icon).Inset(Rim, Rim, Rim, Rim));
        var kind = new KindSign(cardSize * KindShare);
        card.Face.Children.Add(kind);
        var entry = new AdventureBookEntry { Card = card, Icon = icon, Stars = stars, Kind = kind };
        stars.Anchors = Anchors.Bottom;
        _ = new UiNode("Entry", entry, new CanvasGroup()) { Children = { card, stars } };
        return entry;
    }
}
