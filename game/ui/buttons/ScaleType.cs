namespace App.UI.Scripts;

/// <summary>What a button does while it is pressed.</summary>
public enum ScaleType
{
    Down = 0,
    Up = 1,
}
