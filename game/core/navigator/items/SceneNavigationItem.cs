/*
 * Shows a scene by its name: being pushed and getting the focus back both load it, while losing
 * focus and being popped do nothing. The id only identifies the entry; checking and loading go by
 * the name.
 */
using Zerin.Engine;

namespace Zerin.Navigation.Items;

/// <summary>Stands for a scene, which is built anew each time it comes to the top.</summary>
public class SceneNavigationItem(string sceneName, string sceneId, object? args = null) : GeneratorNavigationItem
{
    private readonly string _sceneName = sceneName;
    private readonly string _sceneId = sceneId;
    private readonly object? _args = args;

    /// <summary>
    /// The name serves as the id too, and the stored arguments stay null.
    /// </summary>
    public SceneNavigationItem(string sceneName) : this(sceneName, sceneName) { }

    public override bool CanOpen => Scene.Exists(_sceneName);

    public override string ToString() => _sceneName;

    public override void OnPush() => Scene.Load(_sceneName);

    public override void OnGainFocus() => Scene.Load(_sceneName);

    public override void OnLoseFocus() { }

    public override void OnPop() { }

    public override string GetNavigationId() => _sceneId;

    public override NavigationItemType GetItemType() => NavigationItemType.Screen;

    public override object? GetStoredArgs() => _args;
}
