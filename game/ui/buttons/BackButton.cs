using System.Numerics;
using App.Pressable.Scripts.Interfaces;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.BackBttn;

/// <summary>Leaves the scene at once.</summary>
public sealed class BackButton : Component, IPressable
{
    private bool _isPressed;

    public event Action? OnPressed;

    public required Navigator Navigator { get; init; }

    public required Button Button { get; init; }

    public bool Interactable
    {
        get => Button.Interactable;
        set => Button.Interactable = value;
    }

    public void Press()
    {
        if (_isPressed)
        {
            return;
        }

        _isPressed = true;
        OnPressed?.Invoke();
        Navigator.Pop();
        Hide();
    }

    public void Show()
    {
        _isPressed = false;
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;

    public void SetPosition(Vector3 position) => Button.Node.Position = position;

    protected override void OnStart()
    {
        Button.LeadsAway = true;
        Button.Clicked += Press;
    }

    protected override void OnDestroy() => Button.Clicked -= Press;
}
