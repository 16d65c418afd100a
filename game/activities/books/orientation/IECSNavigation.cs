namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSNavigation
{
    void ReturnToPreviousScene();
}
