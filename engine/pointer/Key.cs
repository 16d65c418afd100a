namespace Zerin.Engine;

/// <summary>The keys that the game knows. Typed text arrives in text fields.</summary>
public enum Key
{
    Escape,
    Enter,
    Space,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,

    /// <summary>Ctrl+V, on a Mac Cmd+V.</summary>
    Paste,
}
