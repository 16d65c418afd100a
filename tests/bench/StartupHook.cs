using Zerin.Engine;
using Zerin.Engine.Bench;

/// <summary>The runtime calls it when it starts the real game with this program beside it.</summary>
internal static class StartupHook
{
    public static void Initialize() => Game.Created += static () =>
        Loop.Forget(Environment.GetEnvironmentVariable("KIVO_BENCH") == "books" ? new BookReader().Play() : new Companion().Play());
}
