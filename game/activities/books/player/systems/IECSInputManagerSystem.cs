/*
 * Adds steps of one page, back or forward, to the common calls.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSInputManagerSystem : IECSSystem
{
    void GoBackOnePage(bool canReturnToActionPage);

    void GoForwardOnePage();
}
