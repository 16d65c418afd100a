using System.Numerics;
using App.Activities.Books.Hud;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>What is set is set in both layouts.</summary>
public interface IECSBookPlayerUIView : IView
{
    bool IsPortrait { get; set; }

    HudLayout Landscape { get; }

    HudLayout Portrait { get; }

    /// <summary>The layout in use.</summary>
    HudLayout Layout { get; }

    /// <summary>On means paused. Told when it changes.</summary>
    void AddButtonPlayPauseListener(Action<bool> action);

    void AddReplayButtonListener(Action action);

    void RemoveReplayButtonListener(Action action);

    void SetTotalNumberOfPages(int totalPages);

    void SetPageNumber(string pageNumber);

    void SetPlayPauseButtonActive(bool isActive);

    void SetReplayButtonActive(bool isActive);

    void SetPauseImage(bool isPaused);

    void SetBookTitle(string bookTitle);

    void SetPlayPauseToggle(bool isOn);

    void AnimateFooterContent(Vector2 endPosition, float duration);

    void AnimateHeaderContent(float opacity, float duration);
}
