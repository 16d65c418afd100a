using App.UI.Kit;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>What is seen beside the closed book, for one way of holding it.</summary>
public sealed record MenuLayout(
    UiNode Root, CanvasGroup ContentCanvasGroup, UiNode Content, Text BookTitle, Button BookCoverImage, RoundButton ReadToMe, RoundButton ReadWithPause, RoundButton ICanReadIt);
