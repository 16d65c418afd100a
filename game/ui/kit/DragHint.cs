using System.Numerics;
using Kivo.Rules;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// After a while in which nothing is carried, a hand takes a piece to its place, to show how the game goes: to a child that
/// rests as to one that only taps.
/// </summary>
public sealed class DragHint : Component
{
    private const float RestSeconds = 6;
    private const float FadeSeconds = 0.2f;
    private const float CarrySeconds = 1.4f;
    private const float PieceAlpha = 0.75f;

    private Sequence? _show;
    private bool _isTapped;
    private bool _isTold;

    /// <summary>Pieces say their names when they are tapped, so a reminder may never get a word in. The hand makes room for it, once.</summary>
    public event Action? ShownToTapper;

    public bool IsShown => _show is { IsRunning: true };

    /// <summary>What could be carried now; null for nothing.</summary>
    public required Func<Carriage?> Suggestion { get; init; }

    /// <summary>Fades hand and piece together.</summary>
    public required CanvasGroup Look { get; init; }

    public required Image Piece { get; init; }

    /// <summary>A hand that holds a piece by its middle, on a canvas as large as the screen.</summary>
    public static UiNode Make(Func<Carriage?> suggestion)
    {
        var (look, piece) = (new CanvasGroup { TakesPointer = false }, new Image { Alpha = PieceAlpha });
        return new UiNode("Hint", look, new DragHint { Suggestion = suggestion, Look = look, Piece = piece })
        {
            Anchors = Anchors.BottomLeft,
            Pivot = Vector2.One / 2,
            Children =
            {
                new UiNode("Piece", piece),
                new PictureBox("Hand", OwnPictures.Hand) { Size = new(130), At = new(24, -60) },
            },
        };
    }

    protected override void OnCreate()
    {
        Look.Alpha = 0;
        Node.Add(new RestWatch { Seconds = RestSeconds, Rested = Suggest, Touched = Stop, IsTouched = IsCarrying, IsBusy = () => IsShown || Popup.IsAnyOpen });
    }

    protected override void OnUpdate() => _isTapped |= Pointer.WentDown;

    private bool IsCarrying()
    {
        var isCarrying = Pointer.IsHeld && Suggestion() is null;
        _isTold |= isCarrying && Pointer.IsFollowed; // Who carries a piece knows how it goes. Before, there may be none yet.
        return isCarrying;
    }

    private void Suggest()
    {
        if (Suggestion() is { } piece)
        {
            Show(piece);
            if (_isTapped && !_isTold)
            {
                _isTold = true;
                ShownToTapper?.Invoke();
            }
        }
    }

    private void Show(Carriage piece)
    {
        var (hint, picture) = ((UiNode)Look.Node, (UiNode)Piece.Node); // Both lie on a canvas.
        Piece.Sprite = piece.Picture;
        (hint.At, picture.Size) = (piece.From, piece.Size);
        _show = new Sequence()
            .Append(Look.FadeTo(1, FadeSeconds))
            .Wait(FadeSeconds)
            .Append(hint.SlideTo(piece.To, CarrySeconds).Eased(Ease.CubicInOut))
            .Join(picture.SizeTo(piece.SizeThere, CarrySeconds).Eased(Ease.CubicInOut))
            .Wait(FadeSeconds)
            .Append(Look.FadeTo(0, FadeSeconds));
    }

    private void Stop()
    {
        if (_show is { IsRunning: true })
        {
            _show.Kill();
            Look.FadeTo(0, FadeSeconds);
        }
    }

    /// <summary>A piece on its way, in pixels of the screen.</summary>
    public sealed record Carriage(Sprite? Picture, Vector2 From, Vector2 Size, Vector2 To, Vector2 SizeThere);
}
