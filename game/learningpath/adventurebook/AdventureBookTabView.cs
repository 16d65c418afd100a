using App.UI.Kit;
using Zerin.Engine;

namespace App.AdventureBook.Scripts.UI;

/// <summary>A bookmark that sticks out of the book. The open one stands higher and has the colour of the pages.</summary>
public sealed class AdventureBookTabView : Component
{
    /// <summary>How much of the mark is behind the book, so that it can hop without coming loose.</summary>
    public const float InBook = 60;

    private const float SelectedHeight = 16;
    private const float HiddenDepth = 120;
    private const float SlideSeconds = 0.5f;
    private const float GlowEverySeconds = 10;

    private float _timeElapsed;
    private bool _isGlowing;

    public event Action<int>? LevelSelected;

    /// <summary>A level's number, or that of the new activities.</summary>
    public required int Level { get; init; }

    public required Button Button { get; init; }

    /// <summary>Slides up and down; the place itself is cut off at the book's edge.</summary>
    public required UiNode Mark { get; init; }

    public required Plate Plate { get; init; }

    public required Colour Colour { get; init; }

    public void SetSelected(bool isSelected)
    {
        Plate.Fill = isSelected ? Palette.Cream : Colour;
        Mark.SlideYTo(isSelected ? SelectedHeight - InBook : -InBook, Motion.DimSeconds);
    }

    public void AnimateOut()
    {
        Mark.At = new(0, -InBook - HiddenDepth);
        Mark.SlideYTo(-InBook, SlideSeconds).Eased(Ease.BackOut);
    }

    public void AnimateIn() => Mark.SlideYTo(-InBook - HiddenDepth, SlideSeconds).Eased(Ease.QuadIn).OnComplete(() => Node.Active = false);

    /// <summary>Calls for attention now and then.</summary>
    public void SetRepeat(bool repeat) => (_isGlowing, _timeElapsed) = (repeat, 0);

    protected override void OnCreate() => Button.Clicked += Select;

    protected override void OnUpdate()
    {
        if (_isGlowing && (_timeElapsed += Time.DeltaTime) > GlowEverySeconds)
        {
            _timeElapsed = 0;
            Mark.Punch(new(0.08f, 0.08f), 1, vibrato: 3);
        }
    }

    protected override void OnDestroy() => Button.Clicked -= Select;

    private void Select() => LevelSelected?.Invoke(Level);
}
