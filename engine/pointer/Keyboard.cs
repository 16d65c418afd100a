namespace Zerin.Engine;

public static class Keyboard
{
    public static bool WentDown(Key key) => Game.Current.Input.KeysDown.Contains(key);

    public static bool IsHeld(Key key) => Game.Current.Input.KeysHeld.Contains(key);
}
