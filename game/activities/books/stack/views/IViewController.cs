namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Decides what a view shows.</summary>
public interface IViewController
{
    void OnViewSetup(IView view);

    void OnViewDestroy();
}
