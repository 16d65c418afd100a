using System.Numerics;
using App.Pressable.Scripts.Interfaces;
using Zerin.Engine;

namespace App.SkipButton;

/// <summary>Tells its owner that the child wants to go on, and does nothing else.</summary>
public sealed class SkipButton : Component, IPressable
{
    public event Action? OnPressed;

    public required Button Button { get; init; }

    /// <summary>The box of the canvas on which the button lies.</summary>
    public required UiNode Canvas { get; init; }

    public void Press() => OnPressed?.Invoke();

    public void Show() => Button.Node.Active = true;

    public void Hide() => Button.Node.Active = false;

    /// <summary>Takes a place in the world and puts the button where the main camera sees it.</summary>
    public void SetPosition(Vector3 position)
    {
        var share = Camera.Main.WorldToViewport(position);
        ((UiNode)Button.Node).At = (share * Canvas.BoxSize) - (Canvas.BoxSize / 2);
    }

    protected override void OnStart() => Button.Clicked += Press;

    protected override void OnDestroy() => Button.Clicked -= Press;
}
