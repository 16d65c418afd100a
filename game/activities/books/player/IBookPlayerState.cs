/*
 * Gives each of five stages a question, a setter and an event, so that listeners can follow a
 * change without asking each frame.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>At which stage a book is: before its cover, within, or behind.</summary>
public interface IBookPlayerState
{
    event BookStateEventHandler? OnChangeToIntroMode;

    event BookStateEventHandler? OnChangeToFinishedMode;

    event BookStateEventHandler? OnChangeToBookPlayerMode;

    event BookStateEventHandler? OnChangeToFrontCoverMode;

    event BookStateEventHandler? OnChangeToBackCoverMode;

    bool IsInIntroMode();

    bool IsInFinishedMode();

    bool IsInBookPlayerMode();

    bool IsInFrontCoverMode();

    bool IsInBackCoverMode();

    void SetToIntroMode();

    /// <summary>
    /// Belongs to IsInFinishedMode and OnChangeToFinishedMode, though it is spelled differently.
    /// </summary>
    void SetToFinishMode();

    void SetToBookPlayerMode();

    void SetToFrontCoverMode();

    void SetToBackCoverMode();
}
