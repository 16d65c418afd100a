using App.Start;
using App.UI.Kit;
using Zerin.Engine;

namespace Kivo.Tests.Ui;

/// <summary>Texts, sound and loading screen without the rest of the game, on a screen of the test's own.</summary>
internal sealed class SampleStage : JudgedGame
{
    // A small window is played faster.
    public SampleStage(Func<IEnumerable<Node>>? build = null, Folder? shipped = null, int height = 1080, float shape = 16f / 9)
        : base(devices => devices with { Folders = Folders.InMemory() with { Shipped = shipped ?? Shipped } }, (int)(height * shape), height)
    {
        GameSetup.Register();
        var isBuilt = false;
        Samples.Register("Stage", () =>
        {
            isBuilt = true;
            return build?.Invoke() ?? [];
        });
        Scene.Load("Stage");
        RunUntil(() => isBuilt);
        Step();
    }

    public static Folder Shipped { get; } = new DiskFolder(Path.Combine(AppContext.BaseDirectory, "shipped"));
}
