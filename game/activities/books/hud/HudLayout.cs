using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Books.Hud;

/// <summary>The controls of an open book, for one way of holding it.</summary>
public sealed record HudLayout(
    UiNode Root,
    UiNode FooterContent,
    CanvasGroup HeaderCanvasGroup,
    UiNode HeaderContent,
    Text BookTitle,
    SliderBar TimelineSlider,
    RoundButton ButtonPlayPause,
    RoundButton ReplayButton,
    Text TotalNumberOfPages,
    Text PageNumberAt);
