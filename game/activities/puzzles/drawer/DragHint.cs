using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>After a while of rest a hand carries a piece to its place, to show how the game goes.</summary>
public sealed class DragHint : Component
{
    private const float RestSeconds = 6;
    private const float FadeSeconds = 0.2f;
    private const float CarrySeconds = 1.4f;
    private const float PieceAlpha = 0.75f;

    private Sequence? _show;

    public required DrawerViewController Drawer { get; init; }

    /// <summary>Fades hand and piece together.</summary>
    public required CanvasGroup Look { get; init; }

    public required Image Piece { get; init; }

    /// <summary>A hand that holds a piece by its middle, on a canvas as large as the screen.</summary>
    public static UiNode Make(DrawerViewController drawer)
    {
        var (look, piece) = (new CanvasGroup { TakesPointer = false }, new Image { Alpha = PieceAlpha });
        return new UiNode("Hint", look, new DragHint { Drawer = drawer, Look = look, Piece = piece })
        {
            Anchors = Anchors.BottomLeft,
            Pivot = Vector2.One / 2,
            Children =
            {
                new UiNode("Piece", piece),
                new PictureBox("Hand", "emoji_backhand-index-pointing-up") { Size = new(130), At = new(24, -60) },
            },
        };
    }

    protected override void OnCreate()
    {
        Look.Alpha = 0;
        Node.Add(new RestWatch { Seconds = RestSeconds, Rested = Suggest, Touched = Stop, IsBusy = () => _show is { IsRunning: true } });
    }

    private void Suggest()
    {
        if (Drawer.FindSuggestion() is { } piece)
        {
            Show(piece);
        }
    }

    private void Show(DrawerPiece piece)
    {
        var (hint, picture) = ((UiNode)Look.Node, (UiNode)Piece.Node); // Both lie on a canvas.
        Piece.Sprite = piece.Picture.Sprite;
        (hint.At, picture.Size) = (piece.Middle, piece.Box.Size);
        _show = new Sequence()
            .Append(Look.FadeTo(1, FadeSeconds))
            .Wait(FadeSeconds)
            .Append(hint.SlideTo(Drawer.PlaceOf(piece), CarrySeconds).Eased(Ease.CubicInOut))
            .Join(picture.SizeTo(Drawer.SizeOnBoard(piece), CarrySeconds).Eased(Ease.CubicInOut))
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
}
