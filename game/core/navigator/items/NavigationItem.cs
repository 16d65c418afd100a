namespace Zerin.Navigation.Items;

/// <summary>A page that one can go back from. Its text form is the page's name.</summary>
public abstract class NavigationItem
{
    /// <summary>What the current visit was opened with.</summary>
    public object? Args { get; set; }

    /// <summary>False for a page that this build knows by name only.</summary>
    public virtual bool CanOpen => true;

    public abstract void OnPush();

    public abstract void OnGainFocus();

    public abstract void OnLoseFocus();

    public abstract void OnPop();

    public abstract string GetNavigationId();

    public abstract NavigationItemType GetItemType();

    /// <summary>Arguments that belong to the item. They win over those that it is pushed with.</summary>
    public abstract object? GetStoredArgs();
}
