using System.Numerics;
using App.LearningPath.Path.Worlds;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.LearningPath.Tools;
using Zerin.Engine;

namespace Kivo.Tests.LearningPath;

/// <summary>All worlds of the real course, from the first place to the portal.</summary>
public sealed class FreeHeadsTests
{
    private const int Worlds = 30;
    private const float HeadWidth = 200;
    private const float HeadTop = 235;

    // Drawings end a little above their lower edge.
    private const float Drawn = 0.92f;

    private static readonly string Pack = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "..", "..", "..", "build", "content"));

    /// <summary>PICTURES=FOLDER saves a few places of each world.</summary>
    [Fact]
    public void Nothing_stands_on_the_companions_head_wherever_it_waits()
    {
        using var home = new TestHome(static options => options with { ContentFolder = Pack });
        using var game = new GameHarness(home);
        game.RunUntil(static () => Scene.FindAll<LearningPathGame>().Any(), 60, "the learning path");
        var faults = new SortedSet<string>();
        for (var world = 1; world <= Worlds; world++)
        {
            var path = game.Find<LearningPathGame>();
            var way = new LearningPathDebugMenu { UnitSequence = world }.GoToUnit();
            game.RunUntil(() => way.IsCompleted && !path.IsAlive && Scene.FindAll<LearningPathGame>().Any(), 30, $"world {world}");
            game.Uncover();
            Vector3[] places = [.. Scene.FindAll<NodeComponent>().Select(static place => place.Node.Position).Distinct().OrderBy(static place => place.X)];
            foreach (var (number, place) in places.Index())
            {
                game.Find<Tovabel>().Node.Position = place;
                game.Step();
                faults.UnionWith(FindBehindHead(game).Select(thing => $"{Scene.Active.Name}: {thing} at place {number}"));
            }

            if (Environment.GetEnvironmentVariable("PICTURES") is { Length: > 0 } folder)
            {
                SavePictures(game, places, Path.Combine(folder, $"{world:00}"));
            }
        }

        Assert.Empty(faults);
    }

    private static IEnumerable<string> FindBehindHead(GameHarness game)
    {
        var view = game.Find<CameraController>();
        var (main, strip, half) = (view.MainCamera.Node, view.CameraConfines, Screen.Width / Screen.PixelsPerUnit / 2);
        var feet = game.Find("Look").Position;
        main.Position = main.Position with { X = Math.Clamp(game.Find<Tovabel>().Node.Position.X, strip.Left + half, strip.Right - half) };
        view.AlignParallaxCamerasToMainCamera();
        var head = Rect.Around(view.MainCamera.WorldToScreen(feet) + new Vector2(0, HeadTop / 2), new(HeadWidth, HeadTop));
        return
            from layer in Scenery.Layers.SkipLast(1)
            let camera = view.ParallaxCameras.Single(camera => camera.Layers.Contains(layer.Layer))
            from shown in Scene.FindAll<SpriteRenderer>()
            where shown.Node.Layer == layer.Layer && shown.Sprite is not null
            let place = PlaceOf(shown, camera)
            where place.Width < Screen.Width && place.Overlaps(head)
            select shown.Node.Name;
    }

    private static Rect PlaceOf(SpriteRenderer shown, Camera camera)
    {
        var sprite = shown.Sprite!; // Asked for above.
        var size = shown.Size ?? (sprite.Size / sprite.PixelsPerUnit);
        var (a, b) = (Corner(new(0, 1)), Corner(new(1, 1 - Drawn)));
        return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));

        Vector2 Corner(Vector2 share) => camera.WorldToScreen(new(shown.Node.LocalToWorld((share - sprite.Pivot) * size), 0));
    }

    private static void SavePictures(GameHarness game, Vector3[] places, string name)
    {
        foreach (var number in new[] { 0, 2, places.Length / 3, places.Length * 2 / 3, places.Length - 1 })
        {
            game.Find<Tovabel>().Node.Position = places[number];
            game.Find<CameraController>().SwitchToCenteredCamera();
            game.Run(seconds: 3);
            game.SavePicture($"{name}-{number:00}.png");
        }
    }
}
