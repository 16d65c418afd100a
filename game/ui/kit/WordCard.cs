using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A white card with a picture on a soft ground and, if there is one, its word below.</summary>
public sealed class WordCard : UiNode
{
    /// <summary>What the word adds to the height, as a share of the width.</summary>
    public const float WordHeightShare = 0.26f;

    // Of two lines that are to be read.
    private const float SentenceHeightShare = 0.36f;

    private const float PictureShare = 0.76f;
    private const float WordShare = 0.2f;
    private const float WordRoom = 0.9f;
    private const float GapShare = 0.056f;

    public WordCard(string name, string picture, string word, float width = 214) : this(name, new PictureBox("Picture", picture), word, width) { }

    /// <param name="picture">Gets its size from the card.</param>
    /// <param name="word">Empty for a card without one, which is as high as it is wide.</param>
    /// <param name="width">Decides everything else.</param>
    public WordCard(string name, UiNode picture, string word, float width) : base(name, new CanvasGroup())
    {
        var gap = width * GapShare;
        var inner = width - (2 * gap);
        Size = new(width, width * (1 + HeightShareOf(word)));
        Rim = Add(new Plate { Radius = Corner.Card, Shadow = Shadow.Card });
        Ground = new Plate { Radius = Corner.Picture, Fill = Palette.TintMint, TakesPointer = false };
        picture.Size = new(inner * PictureShare);
        Children.Add(new UiNode("Ground", Ground) { Anchors = Anchors.Top, At = new(0, -gap), Size = new(inner), Children = { picture } });
        if (word.Length > 0)
        {
            Children.Add(new Text("Word", MathF.Max(TypeSize.SmallestWord, width * WordShare))
            {
                IsForReading = true,
                Words = word,
                Anchors = Anchors.Bottom,
                At = new(0, 8),
                Size = new(inner * (IsSentence(word) ? 1 : WordRoom), width * HeightShareOf(word)),
            });
        }
    }

    /// <summary>The card itself.</summary>
    public Plate Rim { get; }

    /// <summary>What the picture stands on.</summary>
    public Plate Ground { get; }

    /// <summary>What the text below the picture adds to the height, as a share of the width.</summary>
    public static float HeightShareOf(string text) => text.Length == 0 ? 0 : IsSentence(text) ? SentenceHeightShare : WordHeightShare;

    /// <summary>Says how it went: green when it was right, and coral to try again.</summary>
    public bool? WasRight
    {
        set
        {
            if (value is { } wasRight)
            {
                Children.Add(new Badge("Result", wasRight ? Icon.Check : Icon.Replay, wasRight ? Tone.Go : Tone.Coral)
                    .PlacedAt(Anchors.TopRight, new(-14, -16)));
            }
        }
    }

    private static bool IsSentence(string text) => text.Count(static character => character == ' ') > 1;
}
