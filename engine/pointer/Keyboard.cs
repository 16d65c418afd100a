namespace Zerin.Engine;

public static class Keyboard
{
    /// <summary>The text field that gets what is typed.</summary>
    public static TextField? Field
    {
        get => Game.Current.Single<Holder>().Field;
        internal set
        {
            Game.Current.Single<Holder>().Field = value;
            Game.Current.Devices.Window.ExpectText(value is not null);
        }
    }

    public static bool WentDown(Key key) => Game.Current.Input.KeysDown.Contains(key);

    /// <summary>Says whether it went down, and keeps it from whoever asks later in this step.</summary>
    public static bool Take(Key key) => Game.Current.Input.KeysDown.Remove(key);

    public static bool IsHeld(Key key) => Game.Current.Input.KeysHeld.Contains(key);

    private sealed class Holder
    {
        public TextField? Field { get; set; }
    }
}
