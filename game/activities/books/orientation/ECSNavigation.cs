using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class ECSNavigation(IBookWrapper bookWrapper) : IECSNavigation
{
    public void ReturnToPreviousScene() => bookWrapper.OnBackNavigation?.Invoke();
}
