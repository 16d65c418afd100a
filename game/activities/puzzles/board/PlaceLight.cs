using App.Puzzles.Scripts.Gameplay;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>Lights up the place of the piece in the hand, as soon as it would stay there.</summary>
public sealed class PlaceLight : Component
{
    private const float FadeSeconds = 0.12f;

    private bool _isOn;

    public required SpriteRenderer Renderer { get; init; }

    /// <summary>Gets ready for another piece.</summary>
    public void Prepare(Sprite? piece, PieceData data, float boardScale)
    {
        Hide();
        Renderer.Sprite = piece is null ? null : PieceLooks.LightOf(piece);
        var place = Camera.Main.ScreenToWorld(data.Coordinates);
        (Node.Position, Node.Scale) = (place with { Z = 0 }, new(boardScale));
    }

    public void Show(bool isOn)
    {
        if (_isOn != isOn)
        {
            _isOn = isOn;
            Renderer.FadeTo(isOn ? 1 : 0, FadeSeconds);
        }
    }

    public void Hide()
    {
        Tween.Kill(Renderer);
        (_isOn, Renderer.Alpha) = (false, 0);
    }
}
