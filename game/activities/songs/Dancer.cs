using App.Activities.Frame.Celebration;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Songs;

/// <summary>
/// Lies over a friend who dances in the film of a song. At a touch the friend jumps and plays its instrument, so that a child
/// can play along.
/// </summary>
internal sealed class Dancer : Component, IPointerDown, IPointerClick
{
    private const float JumpHeight = 84;
    private const float JumpSeconds = 0.13f;

    private readonly UiNode _jump = new("Jump");

    public required FilmStage Stage { get; init; }

    /// <summary>The sound of its instrument, which fits every tune.</summary>
    public required string Instrument { get; init; }

    public void OnPointerDown(PointerEvent e)
    {
        UiSounds.Play(Instrument);
        _jump.SlideYTo(JumpHeight, JumpSeconds).Eased(Ease.QuadOut).OnComplete(() => _jump.SlideYTo(0, JumpSeconds * 1.4f).Eased(Ease.QuadIn));
        var place = (UiNode)Node; // On a canvas, like everything of a song.
        place.Children.Add(Sparkles.Burst(place.Box.Size));
    }

    /// <summary>The bar behind isn't meant.</summary>
    public void OnPointerClick(PointerEvent e) { }

    protected override void OnCreate() => Node.Children.Add(_jump);

    protected override void OnUpdate()
    {
        Stage.Lift(Node.Name, _jump.At.Y);
        var place = Stage.Find(Node.Name) ?? default;
        ((UiNode)Node).At = place.Centre;
        ((UiNode)Node).Size = place.Size;
    }
}
