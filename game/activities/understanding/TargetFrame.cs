using System.Numerics;
using App.Activities.Frame.Celebration;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Understanding;

/// <summary>A card with one of the pictures. It lies face down until the question has been asked.</summary>
internal sealed class TargetFrame : UiNode
{
    public const float Side = 304;

    private const float PictureSize = 208;
    private const float TurnSeconds = 0.14f;
    private const float JumpHeight = 46;

    private readonly CardButton _card = new("Card", new(Side));
    private readonly Image _picture = new() { TakesPointer = false };
    private readonly UiNode _cover;

    /// <param name="tint">Lies behind the picture.</param>
    public TargetFrame(Colour tint) : base("Frame")
    {
        Size = new(Side);
        _card.Face.Children.Add(new UiNode("Ground", new Plate { Radius = Corner.Field, Fill = tint, TakesPointer = false }).Inset(18, 18, 18, 18));
        _card.Face.Children.Add(new UiNode("Picture", _picture) { Size = new(PictureSize) });
        _cover = new UiNode("Cover", new Plate { Radius = Corner.Tile, Fill = Palette.Brand, HasShine = true, TakesPointer = false })
        {
            Anchors = Anchors.Fill,
            Children = { new Text("Question", 190) { Words = "?", Colour = Palette.Paper.WithAlpha(0.9f), Size = new(200, 230) } },
        };
        _card.Face.Children.Add(_cover);
        _card.Sound = "";
        _card.Clicked += () => Tapped?.Invoke(this);
        Children.Add(_card);
    }

    public event Action<TargetFrame>? Tapped;

    public RoundAnswer? RoundAnswer { get; private set; }

    /// <summary>Puts the card down with another picture. One that was taken away is not there at all.</summary>
    public void SetRoundAnswer(RoundAnswer? answer, Sprite? picture)
    {
        RoundAnswer = answer;
        Active = answer is { Disabled: false };
        _card.Name = answer?.Word ?? "";
        _picture.Sprite = picture;
        _cover.Active = true;
        Tween.Kill(_card);
        (_card.Scale, _card.Angle, _card.LocalPosition) = (Vector2.One, 0, Vector3.Zero);
    }

    public void TurnUp(float delay) => _card.ScaleXTo(0, TurnSeconds).After(delay).Eased(Ease.QuadIn).OnComplete(() =>
    {
        _cover.Active = false;
        UiSounds.Play(UiSounds.Tab);
        _card.ScaleXTo(1, 2 * TurnSeconds).Eased(Ease.BackOut);
    });

    public void PlayAnswerAnimation(bool answerIsCorrect)
    {
        if (!answerIsCorrect)
        {
            _card.SayNo();
            return;
        }

        Children.Add(Sparkles.Burst(Size));
        _card.MoveLocalYTo(JumpHeight, 0.2f).Eased(Ease.QuadOut).OnComplete(() => _card.MoveLocalYTo(0, 0.45f).Eased(Ease.BounceOut));
        _card.Punch(new(0.12f), 0.6f, vibrato: 4);
    }
}
