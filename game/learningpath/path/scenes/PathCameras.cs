/*
 * Builds the node tree of cameras for a strip that runs from x = 0 to the given width. Build makes
 * one main camera for the path, one camera per scenery layer ordered around it, and four virtual
 * cameras that share the strip as their limits. The same objects go both into the tree and into
 * the properties of one CameraController.
 */
using System.Numerics;
using App.LearningPath.Path.Worlds;
using App.LearningPath.Scripts;
using Zerin.Engine;

namespace App.LearningPath.Path.Scenes;

/// <summary>Builds the cameras of a path: one for each layer of the scenery, and four wishes of where to look.</summary>
/// <param name="width">Of the strip, in units.</param>
/// <param name="character">Followed by three of them.</param>
internal sealed class PathCameras(float width, Node character)
{
    private const float HalfHeight = Screen.DefaultHeight / Screen.PixelsPerUnit / 2;
    private const float LookAhead = 2.4f;
    private const float Damping = 0.7f;

    // What is drawn after the path itself lies before it.
    private static readonly int OrderOfMain = Scenery.Layers.Count - 1;

    private readonly Rect _strip = new(0, -HalfHeight, width, 2 * HalfHeight);

    public Node Build()
    {
        var main = new Camera { Layers = new HashSet<string> { Scenery.Main, "Ignore Raycast" }, Order = OrderOfMain };
        // The orders leave a gap for the main camera. With 5 layers OrderOfMain is 4, so layers 0
        // to 3 keep their index and the last one gets 5; without the + 1 it would share its order
        // with the path.
        Camera[] scenery = [.. Scenery.Layers.Select(static (layer, i) => new Camera { Layers = new HashSet<string> { layer.Layer }, Order = i < OrderOfMain ? i : i + 1 })];
        var (free, left, right, centred) = (Wish(null, 0), Wish(character, -LookAhead), Wish(character, LookAhead), Wish(character, 0));
        var target = new Node("Finger");
        // Half of the real screen in units, so that the cameras start with their middle half a
        // screen in from the strip's left end.
        var half = Screen.Width / Screen.PixelsPerUnit / 2;
        return new Node("Cameras", new CameraController
        {
            MainCamera = main,
            ParallaxCameras = scenery,
            FreeCamera = free,
            MovingLeftCamera = left,
            MovingRightCamera = right,
            CenteredCamera = centred,
            FreeCamFollowTarget = target,
            RatioReference = PathScene.ParallaxAddress,
            CameraConfines = _strip,
            DragSpeed = 0.6f,
        })
        {
            Children =
            {
                new Node("Main", main) { Tag = Camera.MainTag, LocalPosition = new(half, 0, 0) },
                Layers(scenery, half),
                new Node("Free", free),
                new Node("Left", left),
                new Node("Right", right),
                new Node("Centred", centred),
                target,
            },
        };
    }

    private static Node Layers(Camera[] cameras, float x)
    {
        var scenery = new Node("Scenery");
        foreach (var camera in cameras)
        {
            scenery.Children.Add(new Node("Layer", camera) { LocalPosition = new(x, 0, 0) });
        }

        return scenery;
    }

    /// <summary>
    /// Without a node to follow there is nothing to trail behind, so the free camera gets no
    /// damping.
    /// </summary>
    private VirtualCamera Wish(Node? follow, float ahead) => new()
    {
        Follow = follow,
        FramingOffset = new(ahead, 0),
        Damping = follow is null ? Vector2.Zero : new(Damping),
        Limits = _strip,
    };
}
