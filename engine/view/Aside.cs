namespace Zerin.Engine;

/// <summary>
/// Makes room for the window of another program, which a game on the whole screen would hide: the game becomes a small
/// window, and fills the screen again when the player comes back to it.
/// </summary>
internal sealed class Aside
{
    // The new size itself may take the keyboard from the window and give it back.
    private const double SettlingSeconds = 1;

    // Not every desktop hands the keyboard on. Who still taps the small window by then wants to play.
    private const double PatienceSeconds = 10;

    private bool _isAside;

    private static IWindow Window => Game.Current.Devices.Window;

    public void Step()
    {
        if (!_isAside && Window.IsFullScreen)
        {
            _isAside = true;
            Window.Resize(Window.Mode.Width / 2, Window.Mode.Height / 2, fullScreen: false);
            Loop.Forget(WaitForPlayer());
        }
    }

    public void ComeBack()
    {
        if (_isAside)
        {
            _isAside = false;
            Window.Resize(Window.Mode.Width, Window.Mode.Height, fullScreen: true);
        }
    }

    /// <summary>Somebody has chosen another size meanwhile, which stays.</summary>
    public void StayAsItIs() => _isAside = false;

    private async Task WaitForPlayer()
    {
        await Loop.Seconds(SettlingSeconds, CancellationToken.None);
        var (input, hasLeft, end) = (Game.Current.Input, false, Time.Now + PatienceSeconds);
        await Loop.Until(
            () =>
            {
                hasLeft |= !input.HasFocus;
                return !_isAside || (input.HasFocus && (hasLeft || (Time.Now >= end && input.WentDown)));
            },
            CancellationToken.None);
        ComeBack();
    }
}
