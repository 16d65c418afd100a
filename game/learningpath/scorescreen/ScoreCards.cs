using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ScoreScreen.Scripts;

/// <summary>Lays the cards of a round as large as they fit, in one row or several.</summary>
public sealed class ScoreCards : UiNode
{
    private const float Gap = 24;
    private const float UsualWidth = 214;
    private const float LargestWidth = 330;
    private const float WordHeightShare = 0.26f;
    private const float Rim = 12;

    private readonly Grid _grid = new() { Spacing = new(Gap) };

    public ScoreCards() : base("Cards") => Add(_grid);

    /// <summary>A few pictures may fill the whole panel.</summary>
    public bool GrowsCards { get; set; }

    public Margins Padding
    {
        set => _grid.Padding = value;
    }

    public void Clear()
    {
        foreach (var card in Children.ToArray())
        {
            card.SetParent(null);
            card.Destroy();
        }
    }

    /// <summary>Makes a card for each picture and lets them pop in one after another.</summary>
    public void Lay(int count, bool haveWords, Func<int, Vector2, UiNode> makeCard)
    {
        var heightShare = haveWords ? 1 + WordHeightShare : 1;
        var (width, columns) = Fit(count, heightShare);
        var size = new Vector2(width, width * heightShare);
        (_grid.CellSize, _grid.Columns) = (size, columns);
        for (var i = 0; i < count; i++)
        {
            var card = makeCard(i, size);
            Children.Add(card);
            card.PopIn(Motion.DimSeconds + (i * Motion.BetweenPopIns));
        }
    }

    /// <summary>A white card with a picture on a soft ground and, where there is room for it, a word.</summary>
    public static UiNode Card(Vector2 size, string word, Plate rim, Image picture, Colour ground)
    {
        var groundSide = size.X - (2 * Rim);
        var card = new UiNode("Card", rim, new CanvasGroup())
        {
            Size = size,
            Children =
            {
                new UiNode("Ground", new Plate { Radius = Corner.Picture, Fill = ground, TakesPointer = false })
                {
                    Anchors = Anchors.Top,
                    At = new(0, -Rim),
                    Size = new(groundSide),
                    Children = { new UiNode("Picture", picture) { Size = new(groundSide * 0.76f) } },
                },
            },
        };
        if (word.Length > 0)
        {
            card.Children.Add(new Text("Word", MathF.Max(TypeSize.SmallestWord, size.X * 0.2f))
            {
                IsForReading = true,
                Words = word,
                Anchors = Anchors.Bottom,
                At = new(0, 8),
                Size = new(groundSide, size.X * WordHeightShare),
            });
        }

        return card;
    }

    private (float Width, int Columns) Fit(int count, float heightShare)
    {
        var best = (Width: 0f, Columns: 1);
        for (var columns = 1; columns <= count; columns++)
        {
            var rows = (count + columns - 1) / columns;
            var width = (BoxSize.X - (Gap * (columns - 1))) / columns;
            var height = (BoxSize.Y - (Gap * (rows - 1))) / rows;
            width = MathF.Min(width, height / heightShare);
            if (width > best.Width)
            {
                best = (width, columns);
            }
        }

        return (MathF.Min(best.Width, GrowsCards ? LargestWidth : UsualWidth), best.Columns);
    }
}
