using System.Numerics;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Speaking.Production;

/// <summary>Hides the stage until the show begins: a sign jumps away, and the two halves slide aside.</summary>
internal sealed class Curtain : UiNode
{
    private const float BounceSeconds = 0.25f;
    private const float TitleSeconds = 0.5f;
    private const float CurtainSeconds = 1.3f;
    private const float DimSeconds = 0.9f;
    private const float VisibleShare = 0.055f;
    private const float Overlap = 30;
    private const float ValanceHeight = 130;

    private readonly UiNode _left;
    private readonly UiNode _right;
    private readonly CanvasGroup _dim = new() { TakesPointer = false };
    private readonly UiNode _title;

    public Curtain() : base("Curtain", new CanvasGroup { TakesPointer = false })
    {
        Anchors = Anchors.Fill;
        var half = new Vector2((Screen.Width / 2) + Overlap, Screen.Height);
        _left = new UiNode("Left", new Folds()) { Anchors = Anchors.Left, Size = half };
        _right = new UiNode("Right", new Folds()) { Anchors = Anchors.Right, Size = half, Scale = new(-1, 1), Pivot = new(0, 0.5f) };
        _title = new UiNode("Title", new StarDrawing()) { Size = new(560), Children = { new PictureBox("Microphone", OwnPictures.Microphone) { Size = new(210), At = new(0, -14) } } };
        Children.Add(new UiNode("Dim", _dim, new Plate { Radius = 0, Fill = Palette.Dim }) { Anchors = Anchors.Fill });
        Children.Add(_left);
        Children.Add(_right);
        Children.Add(new UiNode("Valance", new Valance()) { Anchors = new(new(0, 1), new(1, 1)), Pivot = new(0.5f, 1), Size = new(0, ValanceHeight) });
        Children.Add(_title);
    }

    public async Task StartOpeningAnimation(CancellationToken ct)
    {
        await _title.ScaleTo(1.15f, BounceSeconds).Eased(Ease.SineInOut).Ended.WaitAsync(ct);
        _title.SlideYTo(Screen.Height, TitleSeconds).Eased(Ease.QuadIn);
        _dim.FadeTo(0, DimSeconds);
        var way = _left.Size.X - (VisibleShare * Screen.Width);
        _left.SlideXTo(-way, CurtainSeconds).Eased(Ease.SineInOut);
        await _right.SlideXTo(way, CurtainSeconds).Eased(Ease.SineInOut).Ended.WaitAsync(ct);
        _title.Active = false;
    }

    private static Colour Fold(int number) => Colour.Mix(Palette.Coral, Palette.Paper, number % 2 == 0 ? 0.12f : 0.3f);

    private sealed class Folds : Drawing
    {
        private const float FoldWidth = 92;

        protected override void Draw(Pen pen, Vector2 size)
        {
            for (var i = 0; i * FoldWidth < size.X; i++)
            {
                pen.Fill(Outline.Box(new(i * FoldWidth, -40, MathF.Min(FoldWidth + 1, size.X - (i * FoldWidth)), size.Y + 20), 46), Fold(i));
            }
        }
    }

    private sealed class Valance : Drawing
    {
        private const float ArcWidth = 240;

        protected override void Draw(Pen pen, Vector2 size)
        {
            for (var i = 0; i * ArcWidth < size.X; i++)
            {
                using var _ = pen.Moved(new(i * ArcWidth, 0));
                pen.Fill(Outline.Path("M0 -10H240V52Q120 160 0 52Z"), Fold(i));
                pen.Stroke(Outline.Path("M0 52Q120 160 240 52"), Palette.Sun, 10);
            }
        }
    }
}
