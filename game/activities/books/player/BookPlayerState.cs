using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>The menu and the front cover are one stage with two names.</summary>
public sealed class BookPlayerState : IBookPlayerState
{
    private BookPlayerStage _stage = BookPlayerStage.INTRO;

    public event BookStateEventHandler? OnChangeToIntroMode;

    public event BookStateEventHandler? OnChangeToFinishedMode;

    public event BookStateEventHandler? OnChangeToBookPlayerMode;

    public event BookStateEventHandler? OnChangeToFrontCoverMode;

    public event BookStateEventHandler? OnChangeToBackCoverMode;

    public enum BookPlayerStage
    {
        /// <summary>It is read.</summary>
        BOOKPLAYER = 0,
        INTRO = 1,
        FRONTCOVER = INTRO,
        BACKCOVER = 3,
        FINISHED = 4,
    }

    public bool IsInIntroMode() => _stage == BookPlayerStage.INTRO;

    public bool IsInFinishedMode() => _stage == BookPlayerStage.FINISHED;

    public bool IsInBookPlayerMode() => _stage == BookPlayerStage.BOOKPLAYER;

    public bool IsInFrontCoverMode() => _stage == BookPlayerStage.FRONTCOVER;

    public bool IsInBackCoverMode() => _stage == BookPlayerStage.BACKCOVER;

    public void SetToIntroMode() => Change(BookPlayerStage.INTRO, OnChangeToIntroMode, OnChangeToFrontCoverMode);

    public void SetToFinishMode() => Change(BookPlayerStage.FINISHED, OnChangeToFinishedMode);

    public void SetToBookPlayerMode() => Change(BookPlayerStage.BOOKPLAYER, OnChangeToBookPlayerMode);

    public void SetToFrontCoverMode() => Change(BookPlayerStage.FRONTCOVER, OnChangeToFrontCoverMode, OnChangeToIntroMode);

    public void SetToBackCoverMode() => Change(BookPlayerStage.BACKCOVER, OnChangeToBackCoverMode);

    private void Change(BookPlayerStage stage, params BookStateEventHandler?[] events)
    {
        if (_stage == stage)
        {
            return;
        }

        _stage = stage;
        foreach (var changed in events)
        {
            changed?.Invoke(this, new());
        }
    }
}
