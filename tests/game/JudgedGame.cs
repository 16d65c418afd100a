using Zerin.Engine;

namespace Kivo.Tests;

/// <summary>
/// A game that fails its test when it keeps what it loaded, or lacks a text. With <c>FINGER=1 ./test WORD</c> a finger on the
/// glass taps and drags in place of the mouse.
/// </summary>
public class JudgedGame : GameDriver
{
    public JudgedGame(Func<Devices, Devices>? change = null, int width = 1920, int height = 1080) : base(change, width, height) =>
        Hand = Environment.GetEnvironmentVariable("FINGER") is { Length: > 0 } ? 1 : InputState.Mouse;

    protected override void Judge(GameReport report) => LeftBehindAttribute.Judge(report);
}
