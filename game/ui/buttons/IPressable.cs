using System.Numerics;

namespace App.Pressable.Scripts.Interfaces;

/// <summary>A button that lies over an activity: back or skip.</summary>
public interface IPressable
{
    event Action? OnPressed;

    void Press();

    void Show();

    void Hide();

    void SetPosition(Vector3 position);
}
