using System.Globalization;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>A disc with the number of a round. The round that is played stands out.</summary>
public sealed class RoundIndicator : UiNode
{
    /// <summary>From one to the next in a row.</summary>
    public const float Pitch = Side + Gap;

    private const float Side = 76;
    private const float Gap = 14;
    private const float Seconds = 0.6f;
    private const float SettleSeconds = 0.2f;
    private const float Large = 1.1f;
    private const float Largest = 1.4f;
    private const float Small = 0.8f;

    private readonly CanvasGroup _activeLook = new() { Alpha = 0, TakesPointer = false };

    private RoundIndicator(int number) : base($"Round {number}")
    {
        Size = new(Side);
        Scale = new(Small);
        Add(new Plate { Radius = Plate.Pill, Fill = Palette.Paper.WithAlpha(0.75f), TakesPointer = false });
        Children.Add(new UiNode("Active", _activeLook, new Plate { Radius = Plate.Pill, Fill = Palette.Sun, BorderWidth = 7, Border = Palette.Paper, Shadow = Shadow.Card })
        {
            Anchors = Anchors.Fill,
        });
        Children.Add(new Text("Number", TypeSize.SmallestWord) { Words = number.ToString(CultureInfo.InvariantCulture), Size = Size });
    }

    /// <summary>A row of them, for the upper edge.</summary>
    public static UiNode MakeRow(int rounds)
    {
        var row = new UiNode("Rounds", new Row { Spacing = Gap, FitsWidth = true }) { Anchors = Anchors.Top, At = new(0, -30), Size = new(0, Side) };
        row.Children.Add(Enumerable.Range(1, rounds).Select(static number => new RoundIndicator(number)));
        return row;
    }

    /// <param name="row">As <see cref="MakeRow"/> made it.</param>
    /// <param name="round">The one that is played, from 0.</param>
    public static void Show(UiNode row, int round)
    {
        foreach (var indicator in row.Children.OfType<RoundIndicator>())
        {
            indicator.SetActive(indicator.SiblingIndex == round);
        }
    }

    private void SetActive(bool isActive)
    {
        _activeLook.FadeTo(isActive ? 1 : 0, Seconds);
        if (isActive)
        {
            new Sequence().Append(this.ScaleTo(Largest, Seconds)).Append(this.ScaleTo(Large, SettleSeconds));
        }
        else
        {
            this.ScaleTo(Small, Seconds);
        }
    }
}
