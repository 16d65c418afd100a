using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>The bench in the park, on which the family's pictures stand.</summary>
internal static class Bench
{
    /// <summary>Height of its seat, from the top of the screen.</summary>
    public const float Top = 736;

    /// <summary>Room around the cards for their shadows and signs.</summary>
    public const float RoomAround = 60;

    private const float Inset = 90;
    private const float Height = 214;
    private const float ToySize = 104;

    public static float Width => Screen.Width - (2 * Inset);

    /// <summary>Shows the cards on it. What doesn't fit is cut off, to be reached by dragging.</summary>
    public static UiNode View(float width, UiNode cards) => new("View", new Clip(), new Image())
    {
        Anchors = Anchors.Top,
        At = new(0, -(Top - ChildCard.Height - RoomAround)),
        Size = new(width, ChildCard.Height + (2 * RoomAround)),
        Children = { cards },
    };

    /// <summary>Bench and toys.</summary>
    public static UiNode Build() => new("Bench")
    {
        Anchors = Anchors.Fill,
        Children =
        {
            new UiNode("Wood", new BenchDrawing()) { Anchors = Anchors.TopEdge, At = new(0, -Top), Size = new(-2 * Inset, Height) },
            new PictureBox("Bear", "emoji_teddy-bear") { Size = new(ToySize) }.PlacedAt(Anchors.TopLeft, new(140, (ToySize / 2) - Top)),
            new PictureBox("Plant", "emoji_potted-plant") { Size = new(ToySize) }.PlacedAt(Anchors.TopRight, new(-144, (ToySize / 2) - Top)),
        },
    };

    /// <summary>The character, which stands before the bench and waves. To be put over the cards, which take the pointer everywhere.</summary>
    public static UiNode Friend() => new("Friend", new GroundShadow())
    {
        Anchors = Anchors.BottomRight,
        At = new(-0.22f * Screen.Width, 24),
        Size = new(200, 34),
        Children = { new UiNode("Character", new CharacterFigure { Animation = "WavingHello", JumpsWhenTapped = true }) { Anchors = Anchors.Bottom, At = new(0, 12), Size = new(267, 300) } },
    };
}
