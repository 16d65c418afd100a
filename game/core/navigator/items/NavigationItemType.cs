namespace Zerin.Navigation.Items;

public enum NavigationItemType
{
    /// <summary>A scene, which takes the place of the one before.</summary>
    Screen = 0,

    /// <summary>Something that floats over the scenes.</summary>
    Modal = 1,
}
