using App.Activities.Books.Modes;

namespace Zerin.BookPlayer.V3;

/// <summary>One way to read: the book reads itself. A tap on its cover is enough.</summary>
public sealed class ECSBookPlayerSimpleActionPageViewController : BookMenuController
{
    protected override void AddListeners()
    {
        View.AddBookImageClick(InitializeReadToMe);
        View.AddOnReadToMeClick(InitializeReadToMe);
    }

    private void InitializeReadToMe() => Launch(
        Configure(ReadToMeName, isReplayable: false),
        ECSSystemRunner.ECSystems.AUDIO, ECSSystemRunner.ECSystems.HIGHLIGHT, ECSSystemRunner.ECSystems.ANIMATION);
}
