namespace App.UI.Kit;

/// <summary>Line icons for actions: white on colour, ink on white. Things are pictures instead.</summary>
public enum Icon
{
    None,
    Check,
    Plus,
    Close,
    Back,
    Next,
    First,
    Last,
    Play,
    Pause,
    Replay,
    Undo,
    Erase,
    Space,
    Menu,
    Lock,
}
