using App.Activities.Books.Modes;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Three ways to read, for a host that offers them: to be read to, with a pause after each spread, or alone.</summary>
public sealed class ECSBookPlayerActionPageViewController : BookMenuController
{
    private const string ReadWithPauseName = "read_with_pause";

    protected override void AddListeners()
    {
        View.AddBookImageClick(InitializeICanReadIt);
        View.AddOnReadToMeClick(InitializeReadToMe);
        View.AddOnReadWithPauseClick(InitializeReadWithPause);
        View.AddOnICanReadItClick(InitializeICanReadIt);
        View.SetReadToMeActive(Narration);
        View.SetReadWithPauseActive(Narration);
        View.SetICanReadItActive(Narration);
    }

    protected override void GoOn()
    {
        if (!Launcher.IsValidActivitySession())
        {
            return;
        }

        switch (Launcher.GetCurrentActivitySessionMode())
        {
            case ReadToMeName:
                InitializeReadToMe();
                break;
            case ReadWithPauseName:
                InitializeReadWithPause();
                break;
            case BookPlayerConfiguration.ICanReadName:
                InitializeICanReadIt();
                break;
            case var mode:
                Log.Warning($"No handling for playmode of type {mode}");
                break;
        }
    }

    private void InitializeReadToMe() => Launch(
        Configure(ReadToMeName, isReplayable: Narration),
        ECSSystemRunner.ECSystems.AUDIO, ECSSystemRunner.ECSystems.HIGHLIGHT, ECSSystemRunner.ECSystems.ANIMATION);

    private void InitializeReadWithPause() => Launch(
        Configure(ReadWithPauseName, isReplayable: Narration, isReadWithPause: true),
        ECSSystemRunner.ECSystems.READWITHPAUSE, ECSSystemRunner.ECSystems.AUDIO, ECSSystemRunner.ECSystems.HIGHLIGHT, ECSSystemRunner.ECSystems.ANIMATION);

    private void InitializeICanReadIt()
    {
        Launcher.RemoveSystems([ECSSystemRunner.ECSystems.HIGHLIGHT, ECSSystemRunner.ECSystems.AUDIO, ECSSystemRunner.ECSystems.ANIMATION]);
        Launch(BookPlayerConfiguration.ICanRead);
    }
}
