using System.Numerics;
using App.Activities.Books.Modes;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>What is set is set in both layouts.</summary>
public sealed class ECSBookPlayerActionPageView : ViewPlus
{
    public bool IsPortrait { get; set; }

    public MenuLayout Landscape { get; private set; } = null!; // The template brings both.

    public MenuLayout Portrait { get; private set; } = null!;

    public MenuLayout Layout => IsPortrait ? Portrait : Landscape;

    private MenuLayout[] Both => [Landscape, Portrait];

    private CanvasGroup ActionPageCanvas => Node.Need<CanvasGroup>();

    public override void Init() => (Landscape, Portrait) = (Node.Need<MenuParts>().Landscape, Node.Need<MenuParts>().Portrait);

    public void AddBookImageClick(Action action) => Array.ForEach(Both, layout => layout.BookCoverImage.Clicked += action);

    public void AddOnReadToMeClick(Action action) => Array.ForEach(Both, layout => layout.ReadToMe.Clicked += action);

    public void AddOnReadWithPauseClick(Action action) => Array.ForEach(Both, layout => layout.ReadWithPause.Clicked += action);

    public void AddOnICanReadItClick(Action action) => Array.ForEach(Both, layout => layout.ICanReadIt.Clicked += action);

    public void ClearAllListeners()
    {
        foreach (var layout in Both)
        {
            layout.BookCoverImage.RemoveAllListeners();
            layout.ReadToMe.Button.RemoveAllListeners();
            layout.ReadWithPause.Button.RemoveAllListeners();
            layout.ICanReadIt.Button.RemoveAllListeners();
        }
    }

    public void SetBookTitle(string title) => Array.ForEach(Both, layout => layout.BookTitle.Words = title);

    public void SetReadToMeActive(bool isActive) => Array.ForEach(Both, layout => layout.ReadToMe.Active = isActive);

    public void SetReadWithPauseActive(bool isActive) => Array.ForEach(Both, layout => layout.ReadWithPause.Active = isActive);

    public void SetICanReadItActive(bool isActive) => Array.ForEach(Both, layout => layout.ICanReadIt.Active = isActive);

    /// <summary>Shows the layout in use, or none.</summary>
    public void SetActionPageActive(bool isActive)
    {
        Node.Active = isActive;
        Landscape.Root.Active = isActive && !IsPortrait;
        Portrait.Root.Active = isActive && IsPortrait;
    }

    public void SetContent(float alpha, float scale)
    {
        foreach (var layout in Both)
        {
            Tween.Kill(layout.Content);
            layout.ContentCanvasGroup.Alpha = alpha;
            layout.Content.Scale = new Vector2(scale);
        }
    }

    public Tween AnimateActionPageCanvasGroup(float endValue, float duration)
    {
        ActionPageCanvas.Alpha = 0;
        return ActionPageCanvas.FadeTo(endValue, duration).Eased(Ease.ExpoInOut);
    }

    public Sequence AnimateContentAway(float duration) =>
        new Sequence().Append(Layout.Content.ScaleTo(0, duration)).Join(Layout.ContentCanvasGroup.FadeTo(0, duration));
}
