using Zerin.Engine;
using Zerin.Engine.Bench;

/// <summary>The runtime calls it when it starts the real game with this program beside it.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        var purpose = Environment.GetEnvironmentVariable("KIVO_BENCH");
        SdlWindow.TakesImitation = purpose == "device";
        Game.Created += () => Loop.Forget(purpose switch
        {
            "device" => new DeviceCheck().Play(),
            "books" => new BookReader().Play(),
            _ => new Companion().Play(),
        });
    }
}
