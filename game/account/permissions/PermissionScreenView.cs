using Zerin.Engine;

namespace App.DevicePermissions.Scripts;

/// <summary>Explains one permission; its button asks for it.</summary>
public sealed class PermissionScreenView : Component
{
    public required Button Button { get; init; }

    public void Display(Action action) => Button.Clicked += action;

    public void Lock() => Button.Interactable = false;

    public void Unlock() => Button.Interactable = true;
}
