namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Hears of an open book.</summary>
public interface IBookHandler
{
    void UpdateActivitySession(ISessionValues sessionValues);

    void OnBookEnd(float percent);

    void OnBookReady();
}
