using App.Puzzles.Scripts.Gameplay;
using Zerin.Engine;

namespace App.Activities.Puzzles.Board;

/// <summary>Lights up the place of the piece in the hand, as soon as it would stay there.</summary>
public sealed class PlaceLight : Component
{
    private const float FadeSeconds = 0.12f;

    private bool _isOn;

    public required SpriteRenderer Renderer { get; init; }

    /// <summary>Gets ready for another piece.</summary>
    /// <param name="light">In the shape of the piece.</param>
    /// <param name="boardScale">How much the board is enlarged.</param>
    public void Prepare(Sprite light, PieceData data, float boardScale)
    {
        Hide();
        Renderer.Sprite = light;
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
