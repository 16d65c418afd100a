using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A picture with its word below, as wide as it is told and a quarter higher.</summary>
public sealed class WordCard : UiNode
{
    private const float HeightShare = 1.26f;
    private const float PictureShare = 0.62f;
    private const float WordShare = 0.2f;
    private const float Gap = 12;

    public WordCard(string name, string picture, string word, float width = 214) : base(name, new CanvasGroup())
    {
        Add(new Plate { Radius = Corner.Card, Shadow = Shadow.Card });
        Size = new(width, width * HeightShare);
        Ground = new Plate { Radius = Corner.Picture, Fill = Palette.TintMint };
        var ground = new UiNode("Ground", Ground)
        {
            Anchors = Anchors.Top,
            At = new(0, -Gap),
            Size = new(width - (2 * Gap)),
            Children = { new PictureBox("Picture", picture) { Size = new(width * PictureShare) } },
        };
        var text = new Text("Word", MathF.Max(TypeSize.SmallestWord, width * WordShare))
        {
            IsForReading = true,
            Words = word,
            Anchors = Anchors.Bottom,
            At = new(0, 4),
            Size = new(width - (2 * Gap), width * (HeightShare - 1)),
        };
        Children.Add(ground);
        Children.Add(text);
    }

    public Plate Ground { get; }

    /// <summary>Says how it went: green when it was right, and coral to try again.</summary>
    public bool? WasRight
    {
        set
        {
            if (value is { } wasRight)
            {
                Children.Add(new Badge("Result", wasRight ? Icon.Check : Icon.Replay, wasRight ? Tone.Go : Tone.Coral)
                {
                    Anchors = Anchors.TopRight,
                    Pivot = new(0.5f, 0.5f),
                    At = new(-14, -16),
                });
            }
        }
    }
}
