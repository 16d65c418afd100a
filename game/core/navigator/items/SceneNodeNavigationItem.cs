using Zerin.Engine;

namespace Zerin.Navigation.Items;

/// <summary>Stands for a node that floats over the scenes. It lives as long as it is on the navigator's stack.</summary>
public class SceneNodeNavigationItem : NavigationItem
{
    private readonly Node _gameObject;

    public SceneNodeNavigationItem(Node gameObject)
    {
        _gameObject = gameObject;
        Scene.KeepAcrossLoads(gameObject);
        gameObject.Active = false;
    }

    public override string ToString() => _gameObject.Name;

    public override void OnPush() => _gameObject.Active = true;

    public override void OnGainFocus() => _gameObject.Active = true;

    public override void OnLoseFocus() => _gameObject.Active = false;

    public override void OnPop() => _gameObject.Destroy();

    public override string GetNavigationId() => _gameObject.Name;

    public override NavigationItemType GetItemType() => NavigationItemType.Modal;

    public override object? GetStoredArgs() => null;
}
