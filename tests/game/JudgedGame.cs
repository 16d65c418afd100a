using Zerin.Engine;

namespace Kivo.Tests;

/// <summary>A game that fails its test when it keeps what it loaded, or lacks a text.</summary>
public class JudgedGame(Func<Devices, Devices>? change = null, int width = 1920, int height = 1080) : GameDriver(change, width, height)
{
    protected override void Judge(GameReport report) => LeftBehindAttribute.Judge(report);
}
