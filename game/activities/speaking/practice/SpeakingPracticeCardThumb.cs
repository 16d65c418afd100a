using App.Activities.Frame.SpeechScore;
using App.UI.Kit;
using Zerin.Engine;

namespace App.SpeakingPractice.Scripts.Engine;

/// <summary>One word in the row at the bottom. It is covered until its turn comes, and gets a face for how it was said.</summary>
internal sealed class SpeakingPracticeCardThumb : UiNode
{
    private const float FadeSeconds = 0.4f;
    private const float BorderShare = 0.08f;

    private readonly Plate _frame = new() { Radius = Corner.Card, Shadow = Shadow.Card, TakesPointer = false };
    private readonly CanvasGroup _cover = new();
    private readonly Smiley _smileyFace;

    public SpeakingPracticeCardThumb(Sprite? picture, Colour tint, float side) : base("Thumb")
    {
        var border = side * BorderShare;
        Size = new(side);
        Add(_frame);
        Children.Add(new UiNode("Ground", new Plate { Radius = Corner.Card - border, Fill = tint, TakesPointer = false }).Inset(border, border, border, border));
        Children.Add(new UiNode("Picture", new Image { Sprite = picture, TakesPointer = false }) { Size = new(side * 0.66f) });
        Children.Add(new UiNode("Cover", _cover, new Plate { Radius = Corner.Card - border, Fill = Palette.Brand, HasShine = true, TakesPointer = false })
        {
            Children = { new UiNode("Star", new StarDrawing()) { Size = new(side * 0.5f) } },
        }.Inset(border, border, border, border));
        _smileyFace = new Smiley(side * 0.5f);
        Children.Add(_smileyFace.PlacedAt(Anchors.TopRight, new(-6, -2)));
    }

    public void Uncover()
    {
        _cover.FadeTo(0, FadeSeconds);
        _frame.Fill = Palette.Sun;
        this.ScaleTo(1.12f, FadeSeconds).Eased(Ease.BackOut);
    }

    public void Rest()
    {
        _frame.Fill = Palette.Paper;
        this.ScaleTo(1, FadeSeconds);
    }

    public void Grade(int grade)
    {
        _smileyFace.Show(grade);
        _smileyFace.PopIn();
    }
}
