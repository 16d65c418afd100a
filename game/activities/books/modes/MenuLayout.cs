using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Books.Modes;

/// <summary>What is seen beside the closed book, for one way of holding it.</summary>
public sealed record MenuLayout(
    UiNode Root, CanvasGroup ContentCanvasGroup, UiNode Content, Text BookTitle, Button BookCoverImage, RoundButton ReadToMe, RoundButton ReadWithPause, RoundButton ICanReadIt);
