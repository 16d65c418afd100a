/*
 * Answers yes or no to each setting of a way to read, and gives its name.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IBookPlayerConfiguration
{
    bool IsPausable();

    bool IsReplayable();

    bool IsAutoPlay();

    bool IsPageReadout();

    bool IsTimeReadout();

    bool IsUpdateSlider();

    bool IsSleepTimeOut();

    bool IsReadWithPause();

    string NameOfConfiguration();
}
