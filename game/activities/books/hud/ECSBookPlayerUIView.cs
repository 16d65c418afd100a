using System.Globalization;
using System.Numerics;
using App.Activities.Books.Hud;
using App.UI.Kit;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

public sealed class ECSBookPlayerUIView : ViewPlus, IECSBookPlayerUIView, IViewPlus
{
    private readonly List<Action<bool>> _playPauseListeners = [];
    private bool _isPaused;

    public bool IsPortrait { get; set; }

    public HudLayout Landscape { get; private set; } = null!; // The template brings both.

    public HudLayout Portrait { get; private set; } = null!;

    public HudLayout Layout => IsPortrait ? Portrait : Landscape;

    private HudLayout[] Both => [Landscape, Portrait];

    public override void Init()
    {
        (Landscape, Portrait) = (Node.Need<HudParts>().Landscape, Node.Need<HudParts>().Portrait);
        foreach (var layout in Both)
        {
            layout.ButtonPlayPause.Clicked += () => SetPlayPauseToggle(!_isPaused);
        }
    }

    public void AddButtonPlayPauseListener(Action<bool> action) => _playPauseListeners.Add(action);

    public void AddReplayButtonListener(Action action) => Array.ForEach(Both, layout => layout.ReplayButton.Clicked += action);

    public void RemoveReplayButtonListener(Action action) => Array.ForEach(Both, layout => layout.ReplayButton.Clicked -= action);

    public void SetTotalNumberOfPages(int totalPages) =>
        Array.ForEach(Both, layout => layout.TotalNumberOfPages.Words = totalPages.ToString(CultureInfo.InvariantCulture));

    public void SetPageNumber(string pageNumber) => Array.ForEach(Both, layout => layout.PageNumberAt.Words = pageNumber);

    public void SetPlayPauseButtonActive(bool isActive) => Array.ForEach(Both, layout => layout.ButtonPlayPause.Active = isActive);

    public void SetReplayButtonActive(bool isActive) => Array.ForEach(Both, layout =>
    {
        layout.ReplayButton.Active = isActive;
        HudTemplate.FitSlider(layout, isActive);
    });

    public void SetPauseImage(bool isPaused) => Array.ForEach(Both, layout => layout.ButtonPlayPause.Icon = isPaused ? Icon.Play : Icon.Pause);

    public void SetBookTitle(string bookTitle) => Array.ForEach(Both, layout => layout.BookTitle.Words = bookTitle);

    public void SetPlayPauseToggle(bool isOn)
    {
        if (_isPaused != isOn)
        {
            _isPaused = isOn;
            _playPauseListeners.ForEach(listener => listener(isOn));
        }
    }

    public void AnimateFooterContent(Vector2 endPosition, float duration) =>
        Array.ForEach(Both, layout => layout.FooterContent.SlideTo(endPosition, duration).Eased(Ease.SineIn));

    public void AnimateHeaderContent(float opacity, float duration) =>
        Array.ForEach(Both, layout => layout.HeaderCanvasGroup.FadeTo(opacity, duration).Eased(Ease.SineIn));
}
